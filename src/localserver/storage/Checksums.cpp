#include "localserver/storage/Checksums.h"

#include <fmt/format.h>
#include <sqlite3.h>

#include <vector>

#include "platform/Digest.h"

namespace {

constexpr const char* kTables =
    "SELECT name FROM main.sqlite_schema "
    "WHERE type = 'table' AND name NOT LIKE 'sqlite_%' AND name <> 'checksums'";

/// Versions of the game that knew no checksums may have written since: the newest part has none.
constexpr const char* kIsWrittenWithout =
    "SELECT max(revision) > (SELECT max(CAST(substr(of, 12) AS INTEGER)) FROM checksums "
    "WHERE of LIKE 'role_parts %') FROM role_parts";

struct Result {
    bool succeeded = false;
    std::vector<std::string> cells;  ///< of the first column
};

Result run(sqlite3* connection, const std::string& sql) {
    Result result;
    const auto take = [](void* into, int, char** row, char**) {
        static_cast<Result*>(into)->cells.emplace_back(row[0] ? row[0] : "");
        return 0;
    };
    result.succeeded = sqlite3_exec(connection, sql.c_str(), take, &result, nullptr) == SQLITE_OK;
    return result;
}

/// checksum(name, value, name, value ...). A column that holds nothing doesn't count, so that later versions
/// can add some.
void checksum(sqlite3_context* context, int count, sqlite3_value** values) {
    std::string row;
    for (int place = 0; place + 1 < count; place += 2) {
        if (sqlite3_value_type(values[place + 1]) == SQLITE_NULL) continue;
        for (sqlite3_value* value : {values[place], values[place + 1]}) {
            const auto* text = reinterpret_cast<const char*>(sqlite3_value_text(value));
            const auto size = static_cast<std::size_t>(sqlite3_value_bytes(value));
            row.append(fmt::format("{}:", size)).append(text ? text : "", size);
        }
    }
    const std::string sum = platform::sha256(row);
    sqlite3_result_text(context, sum.data(), static_cast<int>(sum.size()), SQLITE_TRANSIENT);
}

bool teachChecksum(sqlite3* connection) {
    return sqlite3_create_function(connection, "checksum", -1, SQLITE_UTF8 | SQLITE_DETERMINISTIC, nullptr,
                                   checksum, nullptr, nullptr) == SQLITE_OK;
}

/// The expressions that name and sum up a row of the table, `row` being its name in the statement.
struct Expressions {
    std::string name, sum;
};
Expressions expressionsFor(sqlite3* connection, const std::string& table, std::string_view row) {
    const auto listed = [&](std::string_view each, std::string_view where, std::string_view between) {
        std::string list;
        for (const std::string& part :
             run(connection, fmt::format("SELECT {} FROM pragma_table_info('{}') {}", each, table, where))
                 .cells)
            list.append(list.empty() ? "" : between).append(part);
        return list;
    };
    const std::string column = fmt::format("'{}.\"' || name || '\"'", row);
    return {
        fmt::format("'{} ' || {}", table, listed(column, "WHERE pk > 0 ORDER BY pk", " || ' ' || ")),
        fmt::format("checksum({})", listed("'''' || name || ''', ' || " + column, "ORDER BY name", ", "))};
}

/// What the table of checksums should hold. That of the schema counts, too: a name in it that has changed
/// hides a whole table.
std::string rowsAsTheyAre(sqlite3* connection) {
    std::string rows =
        "SELECT 'schema ' || name AS of, checksum('sql', sql) AS sum FROM main.sqlite_schema "
        "WHERE sql IS NOT NULL";
    for (const std::string& table : run(connection, kTables).cells) {
        const Expressions each = expressionsFor(connection, table, "t");
        rows += fmt::format(" UNION ALL SELECT {}, {} FROM main.\"{}\" AS t", each.name, each.sum, table);
    }
    return rows;
}

/// They stay in the file, in plain SQL. So versions of the game that know no checksums forget them, too, and
/// what they have written isn't taken for damage.
std::string triggersThatForget(sqlite3* connection, const std::string& table) {
    std::string triggers;
    for (const char* event : {"UPDATE", "DELETE"})
        triggers += fmt::format(
            "CREATE TRIGGER IF NOT EXISTS main.\"forget {0} {1}\" BEFORE {0} ON \"{1}\" "
            "BEGIN DELETE FROM checksums WHERE of = {2}; END;",
            event, table, expressionsFor(connection, table, "OLD").name);
    return triggers;
}

/// A connection without recursive triggers doesn't tell of the row that a new part replaces.
constexpr const char* kForgetReplaced =
    "CREATE TRIGGER IF NOT EXISTS main.\"forget replaced\" BEFORE INSERT ON role_parts BEGIN "
    "DELETE FROM checksums WHERE of IN (SELECT 'role_parts ' || revision FROM role_parts "
    "WHERE user_id = NEW.user_id AND area = NEW.area AND name = NEW.name); END;";

std::string triggersThatNote(sqlite3* connection, const std::string& table) {
    const Expressions after = expressionsFor(connection, table, "NEW");
    std::string triggers;
    for (const char* event : {"INSERT", "UPDATE"})
        triggers += fmt::format(
            "CREATE TEMP TRIGGER \"{0} {1}\" AFTER {0} ON main.\"{1}\" BEGIN "
            "DELETE FROM checksums WHERE of = {2}; INSERT INTO checksums VALUES ({2}, {3}); END;",
            event, table, after.name, after.sum);
    return triggers;
}

}  // namespace

std::string damageOf(sqlite3* connection) {
    const Result complaints = run(connection, "PRAGMA integrity_check(1)");
    if (!complaints.succeeded || complaints.cells.empty()) return sqlite3_errmsg(connection);
    if (complaints.cells.front() != "ok") return complaints.cells.front();

    const Result known = run(connection, "SELECT name FROM main.sqlite_schema WHERE name = 'checksums'");
    if (known.cells.empty() || run(connection, kIsWrittenWithout).cells == std::vector<std::string>{"1"})
        return "";
    if (!teachChecksum(connection)) return sqlite3_errmsg(connection);
    const Result changed = run(
        connection, fmt::format("SELECT of FROM (SELECT * FROM checksums EXCEPT SELECT * FROM ({})) LIMIT 1",
                                rowsAsTheyAre(connection)));
    if (!changed.succeeded) return sqlite3_errmsg(connection);
    return changed.cells.empty() ? "" : changed.cells.front() + " isn't as it was written";
}

bool keepChecksums(sqlite3* connection) {
    if (!teachChecksum(connection)) return false;
    // REPLACE tells of the rows that it removes only when triggers are recursive.
    std::string sql =
        "PRAGMA recursive_triggers = ON; BEGIN IMMEDIATE;"
        "CREATE TABLE IF NOT EXISTS checksums (of TEXT PRIMARY KEY, sum TEXT) WITHOUT ROWID;";
    if (!run(connection, sql).succeeded) return false;
    sql = fmt::format("DELETE FROM checksums WHERE ({});", kIsWrittenWithout);
    sql += fmt::format("INSERT INTO checksums SELECT * FROM ({}) WHERE of NOT IN (SELECT of FROM checksums);",
                       rowsAsTheyAre(connection));
    const std::vector<std::string> tables = run(connection, kTables).cells;
    for (const std::string& table : tables) sql += triggersThatForget(connection, table);
    sql += kForgetReplaced;
    // A newer version of the game may have brought new tables.
    sql +=
        "DELETE FROM checksums WHERE of LIKE 'schema %';"
        "INSERT INTO checksums SELECT 'schema ' || name, checksum('sql', sql) FROM main.sqlite_schema "
        "WHERE sql IS NOT NULL;";
    for (const std::string& table : tables) sql += triggersThatNote(connection, table);
    return run(connection, sql + "COMMIT").succeeded;
}
