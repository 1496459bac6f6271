#include "localserver/storage/Database.h"

#include <sqlite3.h>

#include <filesystem>

#include "platform/Log.h"

namespace {

/// So long a request waits for that of another server on the same file.
constexpr int kPatienceMilliseconds = 3000;

/// AUTOINCREMENT never hands out an id again, whatever became of its row. The first is 100001.
constexpr const char* kSchema = R"(
    PRAGMA journal_mode = WAL;
    PRAGMA synchronous = FULL;
    BEGIN IMMEDIATE;
    CREATE TABLE IF NOT EXISTS accounts (
        user_id INTEGER PRIMARY KEY AUTOINCREMENT,
        guid TEXT NOT NULL,
        name TEXT UNIQUE,
        phone TEXT UNIQUE,
        password TEXT,
        token TEXT,
        ticket TEXT,
        is_visitor INTEGER);
    CREATE TABLE IF NOT EXISTS devices (user_id INTEGER, device TEXT, PRIMARY KEY (user_id, device))
        WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS roles (user_id INTEGER PRIMARY KEY, document TEXT NOT NULL);
    CREATE TABLE IF NOT EXISTS role_parts (
        revision INTEGER PRIMARY KEY AUTOINCREMENT,
        user_id INTEGER NOT NULL,
        area TEXT NOT NULL,
        name TEXT NOT NULL,
        part TEXT NOT NULL,
        UNIQUE (user_id, area, name));
    CREATE TABLE IF NOT EXISTS shown (
        page TEXT, user_id INTEGER, content TEXT NOT NULL, PRIMARY KEY (page, user_id)) WITHOUT ROWID;
    CREATE VIEW IF NOT EXISTS players AS SELECT user_id, coalesce(
        (SELECT part FROM role_parts
         WHERE role_parts.user_id = roles.user_id AND area = 'Game' AND name = 'BaseInfo'),
        nullif(document, '') -> '$.Game.BaseInfo') AS base_info FROM roles;
    INSERT INTO sqlite_sequence SELECT 'accounts', 100000
        WHERE NOT EXISTS (SELECT * FROM sqlite_sequence WHERE name = 'accounts');
    COMMIT;
)";

Database::Row rowOf(sqlite3_stmt* statement) {
    Database::Row row;
    for (int column = 0; column < sqlite3_column_count(statement); ++column) {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
        row.emplace_back(text ? text : "", sqlite3_column_bytes(statement, column));
    }
    return row;
}

}  // namespace

Database::Database(std::string file) : file_(std::move(file)), connection_(nullptr, sqlite3_close) {}

Reply Database::transaction(const std::function<Reply()>& work) {
    try {
        if (!isReady_) open();
        run("BEGIN IMMEDIATE");
        Reply reply = work();
        if (reply.refusal) {
            rollBack();
        } else {
            run("COMMIT");
            undoes_.clear();
        }
        return reply;
    } catch (const StorageFault& fault) {
        platform::logError("{}: {}", file_, fault.what());
        rollBack();
        return fault.reason;
    } catch (...) {
        rollBack();
        throw;
    }
}

void Database::copy(Database& other) {
    for (Database* database : {this, &other}) {
        if (!database->isReady_) database->open();
    }
    sqlite3_backup* backup = sqlite3_backup_init(connection_.get(), "main", other.connection_.get(), "main");
    if (!backup) fail();
    sqlite3_backup_step(backup, -1);
    if (sqlite3_backup_finish(backup) != SQLITE_OK) fail();
}

std::optional<Database::Row> Database::run(const char* sql, std::initializer_list<std::string_view> values) {
    std::vector<Row> rows = query(sql, values);
    return rows.empty() ? std::nullopt : std::optional(std::move(rows.front()));
}

std::vector<Database::Row> Database::query(const char* sql, std::initializer_list<std::string_view> values) {
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(connection_.get(), sql, -1, &statement, nullptr) != SQLITE_OK) fail();
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> owner(statement, sqlite3_finalize);
    for (int place = 0; const std::string_view value : values) {
        const char* text = value.empty() ? "" : value.data();
        if (sqlite3_bind_text64(statement, ++place, text, value.size(), SQLITE_STATIC, SQLITE_UTF8)) fail();
    }
    std::vector<Row> rows;
    for (int status; (status = sqlite3_step(statement)) != SQLITE_DONE;) {
        if (status != SQLITE_ROW) fail();
        rows.push_back(rowOf(statement));
    }
    return rows;
}

void Database::onRollback(std::function<void()> undo) {
    if (sqlite3_get_autocommit(connection_.get()) == 0) undoes_.push_back(std::move(undo));
}

void Database::open() {
    std::error_code toldBySqlite;
    std::filesystem::create_directories(std::filesystem::path(file_).parent_path(), toldBySqlite);
    sqlite3* opened = nullptr;
    const int status = sqlite3_open(file_.c_str(), &opened);
    connection_.reset(opened);
    if (status != SQLITE_OK) fail();
    sqlite3_busy_timeout(opened, kPatienceMilliseconds);
    if (sqlite3_exec(opened, kSchema, nullptr, nullptr, nullptr) != SQLITE_OK) fail();
    isReady_ = true;
}

void Database::rollBack() {
    // This fails only where SQLite has rolled back by itself.
    sqlite3_exec(connection_.get(), "ROLLBACK", nullptr, nullptr, nullptr);
    for (; !undoes_.empty(); undoes_.pop_back()) undoes_.back()();
}

void Database::fail() const {
    const int status = sqlite3_errcode(connection_.get());
    const bool isDamaged = status == SQLITE_CORRUPT || status == SQLITE_NOTADB;
    throw StorageFault(isDamaged ? EErrorCode::SaveUnreadable : EErrorCode::SaveFailed,
                       sqlite3_errmsg(connection_.get()));
}
