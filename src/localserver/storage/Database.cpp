/*
 * Runs work in transactions on an SQLite file and keeps a checked copy beside it. The first
 * transaction opens the file, looks for damage, brings the schema up and starts the checksums;
 * after a fault that points to damage, the next one does all of that again. SQLite errors become
 * StorageFault in fail(), and transaction() turns them into refusals after taking back both the
 * writes and the changes in memory. Copies are made under a name of their own and take the place
 * of the last one only when they prove whole.
 */
#include "localserver/storage/Database.h"

#include <fmt/format.h>
#include <sqlite3.h>

#include <chrono>
#include <filesystem>

#include "localserver/storage/Checksums.h"
#include "platform/Log.h"
#include "platform/Uuid.h"

namespace {

/// So long a request waits for that of another server on the same file.
constexpr int kPatienceMilliseconds = 3000;

constexpr std::string_view kCopy = "saves.copy.sqlite", kDamaged = "saves.damaged.sqlite", kNew = "saves.new";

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

// The text is asked for before its size, since SQLite may have to convert the value first. The
// size keeps zero bytes inside a text; NULL becomes an empty string.
Database::Row rowOf(sqlite3_stmt* statement) {
    Database::Row row;
    for (int column = 0; column < sqlite3_column_count(statement); ++column) {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
        row.emplace_back(text ? text : "", sqlite3_column_bytes(statement, column));
    }
    return row;
}

/// The last call failed for want of room, memory or access: that tells nothing about the file.
bool wasHindered(sqlite3* connection) {
    // These are I/O errors by their primary code, but they can come from the file's content. They
    // must be sorted out before the mask below, which reduces SQLITE_IOERR_READ, 266, to
    // SQLITE_IOERR, 10.
    switch (sqlite3_extended_errcode(connection)) {
        case SQLITE_IOERR_READ:
        case SQLITE_IOERR_SHORT_READ:
        case SQLITE_IOERR_DATA:
        case SQLITE_IOERR_CORRUPTFS:
            return false;
        default:
            break;
    }
    switch (sqlite3_errcode(connection) & 0xff) {
        case SQLITE_IOERR:
        case SQLITE_FULL:
        case SQLITE_CANTOPEN:
        case SQLITE_BUSY:
        case SQLITE_LOCKED:
        case SQLITE_NOMEM:
            return true;
        default:
            return false;
    }
}

// The step of -1 takes all pages at once. Finishing comes in any case, as it frees the backup and
// reports its error; it also accepts null, so isWhole has to tell that the backup never began.
bool copyAll(sqlite3* from, sqlite3* into) {
    sqlite3_backup* backup = sqlite3_backup_init(into, "main", from, "main");
    const bool isWhole = backup && sqlite3_backup_step(backup, -1) == SQLITE_DONE;
    return sqlite3_backup_finish(backup) == SQLITE_OK && isWhole;
}

}  // namespace

Database::Database(std::string file) : file_(std::move(file)), connection_(nullptr, sqlite3_close) {}

Reply Database::transaction(const std::function<Reply()>& work) {
    try {
        if (!isReady_) open();
        // Takes the write lock at once, so that waiting for another server happens here and not
        // halfway through the work.
        run("BEGIN IMMEDIATE");
        Reply reply = work();
        if (reply.refusal) {
            rollBack();
        } else {
            // The undo steps are dropped only after the commit: should it fail, rollBack still
            // needs them.
            run("COMMIT");
            undoes_.clear();
        }
        return reply;
    } catch (const StorageFault& fault) {
        platform::logError("{}: {}", file_, fault.what());
        rollBack();
        // The whole file is looked through before the next one.
        if (fault.reason == EErrorCode::SaveUnreadable && isFile()) isReady_ = false;
        return fault.reason;
    } catch (...) {
        // Exceptions of other kinds leave nothing behind either, but go on to the caller.
        rollBack();
        throw;
    }
}

void Database::copy(Database& other) {
    for (Database* database : {this, &other}) {
        if (!database->isReady_) database->open();
    }
    // SQLite leaves the error of a failed backup on the connection written to, which is this one.
    if (!copyAll(other.connection_.get(), connection_.get())) fail();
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
        // An empty view may hold a null pointer, which SQLite would bind as NULL instead of an
        // empty text. SQLITE_STATIC makes no copy: the values must last until the statement is
        // finalized, at the end of this function.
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
    // Autocommit is off exactly while a transaction is open.
    if (sqlite3_get_autocommit(connection_.get()) == 0) undoes_.push_back(std::move(undo));
}

void Database::open() {
    std::error_code missing;
    // Asked before connecting, since that may create the file. One of no bytes counts as new, too.
    const bool isNew = !isFile() || std::filesystem::file_size(file_, missing) == 0 || missing;
    connect();
    // Where there is a copy, there was a file.
    if (isFile()) check(isNew ? "It is gone" : damageOf(connection_.get()));
    // Comes after the check, so that a damaged file with a copy beside it isn't written to by the
    // schema.
    if (sqlite3_exec(connection_.get(), kSchema, nullptr, nullptr, nullptr) != SQLITE_OK) fail();
    // Nobody but this process sees what is in memory.
    if (isFile() && !keepChecksums(connection_.get())) fail();
    if (isFile()) removeUnfinished();
    // Set last: if a step above throws, the next transaction begins again with connecting.
    isReady_ = true;
}

void Database::connect() {
    std::error_code toldBySqlite;
    std::filesystem::create_directories(std::filesystem::path(file_).parent_path(), toldBySqlite);
    sqlite3* opened = nullptr;
    const int status = sqlite3_open(file_.c_str(), &opened);
    // SQLite may hand out a connection even when opening fails. It is kept before the status is
    // looked at, so that fail() can read its message and it gets closed.
    connection_.reset(opened);
    if (status != SQLITE_OK) fail();
    sqlite3_busy_timeout(opened, kPatienceMilliseconds);
}

void Database::check(const std::string& damage) const {
    if (damage.empty()) return;
    // Lack of memory or a locked file says nothing about damage, so it is reported as what it is
    // before the copy comes into play.
    if (wasHindered(connection_.get())) fail();
    if (std::filesystem::exists(beside(kCopy)))
        throw StorageFault(EErrorCode::SaveUnreadable,
                           fmt::format("{}; {} beside it is sound", damage, kCopy));
}

// --- the copy --------------------------------------------------------------------------------------------

std::string Database::beside(std::string_view name) const {
    return (std::filesystem::path(file_).parent_path() / name).string();
}

std::string Database::nameForNew() const { return fmt::format("{}.{}", beside(kNew), platform::makeUuid()); }

Database::~Database() {
    if (!isReady_ || !isFile()) return;
    // The thread's copy must be done first, or it could replace the newer one made here. Objects
    // that only connected, such as the two that take part in a copy, aren't ready and have left
    // above.
    if (copying_.valid()) copying_.wait();
    makeCopy();
}

void Database::keepCopy() {
    constexpr std::chrono::minutes kPause(10);
    // Waiting for zero seconds only asks whether the thread is done.
    const bool isCopying =
        copying_.valid() && copying_.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
    const auto now = std::chrono::steady_clock::now();
    if (!isReady_ || !isFile() || isCopying || (copied_ && now < *copied_ + kPause)) return;
    // Noted at the start and whatever comes of it: after a copy begun at 12:00, calls before 12:10
    // do nothing.
    copied_ = now;
    // Through a connection of its own it reads the file as it stands now, whatever is written meanwhile.
    copying_ = std::async(std::launch::async, [file = file_] { Database(file).makeCopy(); });
}

void Database::makeCopy() {
    const std::string made = nameForNew();
    std::string fault;
    try {
        Database copy(made);
        copy.connect();
        if (!connection_) connect();
        if (!copyAll(connection_.get(), copy.connection_.get())) copy.fail();
        fault = damageOf(copy.connection_.get());
        // A file that somebody has emptied is sound, too.
        if (fault.empty()) copy.run("SELECT 1 FROM checksums");
    } catch (const StorageFault& why) {
        fault = why.what();
    }
    std::error_code ignored;
    // By now the copy's connection is closed, as it ended with the block above. Until this rename
    // the former copy stays untouched, so a failed attempt costs nothing.
    if (fault.empty()) return std::filesystem::rename(made, beside(kCopy), ignored);
    platform::logWarning("{} can't be copied: {}", file_, fault);
    std::filesystem::remove(made, ignored);
}

/// What processes have left there that were ended meanwhile. Others may be at work.
void Database::removeUnfinished() const {
    constexpr std::chrono::hours kLongest(1);
    std::error_code ignored;
    const std::string begun = std::filesystem::path(beside(kNew)).filename().string();
    for (const auto& found : std::filesystem::directory_iterator(beside(""), ignored))
        if (found.path().filename().string().starts_with(begun) &&
            found.last_write_time(ignored) + kLongest < std::filesystem::file_time_type::clock::now())
            std::filesystem::remove(found.path(), ignored);
}

std::optional<double> Database::soundCopy() {
    // The empty transaction is there to have the file opened and looked through if it isn't ready.
    // Refusals for other reasons don't count as damage.
    const Reply looked = transaction([] { return Value(); });
    if (looked.refusal != EErrorCode::SaveUnreadable) return std::nullopt;
    std::error_code missing;
    const auto made = std::filesystem::last_write_time(beside(kCopy), missing);
    if (missing) return std::nullopt;
    return std::chrono::duration<double>(std::chrono::file_clock::to_sys(made).time_since_epoch()).count();
}

bool Database::goBackToCopy() {
    // The next transaction has to open and check whatever file is there then. Before files are
    // moved, the copying thread must have ended and the connection be closed.
    isReady_ = false;
    if (copying_.valid()) copying_.wait();
    copied_.reset();
    connection_.reset();
    std::error_code failed, missing;
    const std::string made = nameForNew();
    // Nothing is moved before all of the copy is there.
    std::filesystem::copy_file(beside(kCopy), made, failed);
    if (failed) {
        platform::logError("{} can't be replaced: {}", file_, failed.message());
        std::filesystem::remove(made, missing);
        return false;
    }
    // What was under way when the game ended belongs to the damaged file.
    for (const char* part : {"", "-wal", "-shm"})
        std::filesystem::rename(file_ + part, beside(kDamaged) + part, missing);
    // The old log was moved away with its file, or SQLite could find it beside the new one. If
    // this rename fails, the copy still lies under its own name, as it is removed only after
    // success.
    std::filesystem::rename(made, file_, failed);
    // Should it be damaged itself, there is nothing better: what can be read is served.
    if (!failed) std::filesystem::remove(beside(kCopy), missing);
    return !failed;
}

void Database::rollBack() {
    // This fails only where SQLite has rolled back by itself.
    sqlite3_exec(connection_.get(), "ROLLBACK", nullptr, nullptr, nullptr);
    // The last change is taken back first: a value that went from 1 to 2 to 3 returns to 2, then
    // to 1.
    for (; !undoes_.empty(); undoes_.pop_back()) undoes_.back()();
}

// Must follow the failed call directly, since SQLite remembers only the latest error. A full disk
// becomes SaveFailed; a corrupt file becomes SaveUnreadable, which makes transaction() have it
// checked again.
void Database::fail() const {
    const int status = sqlite3_errcode(connection_.get());
    const bool isDamaged = status == SQLITE_CORRUPT || status == SQLITE_NOTADB;
    throw StorageFault(isDamaged ? EErrorCode::SaveUnreadable : EErrorCode::SaveFailed,
                       sqlite3_errmsg(connection_.get()));
}
