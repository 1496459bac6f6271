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

std::string triggersFor(sqlite3* connection, const std::string& table) {
    const Expressions before = expressionsFor(connection, table, "OLD");
    const Expressions after = expressionsFor(connection, table, "NEW");
    const std::string forget = fmt::format("DELETE FROM checksums WHERE of = {};", before.name);
    const std::string note = fmt::format(
        "DELETE FROM checksums WHERE of = {0}; "
        "INSERT INTO checksums VALUES ({0}, {1});",
        after.name, after.sum);
    std::string triggers;
    for (const auto& [event, steps] :
         {std::pair("INSERT", note), std::pair("UPDATE", forget + note), std::pair("DELETE", forget)})
        triggers += fmt::format("CREATE TEMP TRIGGER \"{0} {1}\" AFTER {0} ON main.\"{1}\" BEGIN {2} END;",
                                event, table, steps);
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
        connection,
        fmt::format(
            "WITH now AS MATERIALIZED ({}) SELECT of FROM (SELECT * FROM now EXCEPT SELECT * FROM checksums)"
            " UNION ALL SELECT of FROM (SELECT * FROM checksums EXCEPT SELECT * FROM now)"
            " LIMIT 1",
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
    sql += fmt::format("INSERT INTO checksums SELECT * FROM ({}) WHERE NOT EXISTS (SELECT * FROM checksums);",
                       rowsAsTheyAre(connection));
    // A newer version of the game may have brought new tables.
    sql +=
        "DELETE FROM checksums WHERE of LIKE 'schema %';"
        "INSERT INTO checksums SELECT 'schema ' || name, checksum('sql', sql) FROM main.sqlite_schema "
        "WHERE sql IS NOT NULL;";
    for (const std::string& table : run(connection, kTables).cells) sql += triggersFor(connection, table);
    return run(connection, sql + "COMMIT").succeeded;
}
