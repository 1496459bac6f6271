#pragma once
#include "base/data/Described.h"
#include "base/data/LoadTable.h"
#include "platform/Registered.h"
#include "tables/bag/qyGetWayItemTable.h"
#include "tables/common/Rows.h"

// How a feature makes its design data known, in a `…Tables.cpp` of its own folder. Files are named from
// config on and without their ending. They load in no promised order, so no table looks into another while it
// loads.

/// A table and the spreadsheets that fill it. A column `linkUrl` or `link` must hold links.
///
///     TABLE(g_TitleTable, "role/titles");
#define TABLE(table, ...)  \
    decltype(table) table; \
    static const platform::Registered<TableFiles> table##Files = {TableFiles::of(table, {__VA_ARGS__})}

/// A JSON file, read into a described struct or a list of them, as the settings were declared; and the paths
/// to the text keys in it, which lead through lists. Each key gives way to its text.
///
///     SETTINGS(m_kWorldBossCfg, "world/worldBossCommon", {"buffList.desc"});
#define SETTINGS(settings, ...)  \
    decltype(settings) settings; \
    static const platform::Registered<SettingsFile> settings##File = {SettingsFile::of(settings, __VA_ARGS__)}

/// What the cells must point to; `./run data` and the tests ask.
///
///     CHECKS() { Rows(g_TitleTable, &qyTitleRecord::id).need("hero", isHero, &qyTitleRecord::heroes); }
#define CHECKS()                                                        \
    static void checkTables();                                          \
    static const platform::Registered<Checks> checks = {{checkTables}}; \
    static void checkTables()

/// What the feature hands out, so that players who lack a thing are shown the way. Runs when all is loaded.
///
///     WAYS() { addWays(EItemGetWayType::GetWay_VipGift, g_VipTable, &qyVipRecord::vipGift); }
#define WAYS()                                                    \
    static void enterWays();                                      \
    static const platform::Registered<Ways> ways = {{enterWays}}; \
    static void enterWays()

struct TableFiles {
    const void* table;
    TableLoader loader;
    std::vector<std::string> names;
    std::function<std::vector<std::string>()> links;

    template <class Table>
    static TableFiles of(Table& filled, std::initializer_list<const char*> files) {
        TableFiles found{static_cast<const ListTable<typename Table::Record>*>(&filled),
                         TableLoader(filled),
                         {files.begin(), files.end()}};
        using Row = typename Table::Record;
        if constexpr (requires { &Row::linkUrl; })
            found.links = [&filled] { return cells(filled, &Row::linkUrl); };
        if constexpr (requires { &Row::link; }) found.links = [&filled] { return cells(filled, &Row::link); };
        return found;
    }

private:
    template <class Table, class Row>
    static std::vector<std::string> cells(const Table& table, std::string Row::* column) {
        std::vector<std::string> all;
        for (const Row& row : table.records()) all.push_back(row.*column);
        return all;
    }
};

struct SettingsFile {
    /// As it is written, but for its texts.
    std::shared_ptr<Value> content;
    std::string name;
    std::vector<std::string_view> texts;
    /// Hands the content on to the settings.
    std::function<void(const Value& content)> fill;

    template <class Settings>
    static SettingsFile of(Settings& filled, std::string name, std::vector<std::string_view> texts = {}) {
        return {std::make_shared<Value>(), std::move(name), std::move(texts),
                [&filled](const Value& content) { filled = readAs<Settings>(content); }};
    }
};

struct Checks {
    void (*run)();
};

struct Ways {
    void (*enter)();
};

template <class Record, class AwardsOf>
void addWays(EItemGetWayType way, const ListTable<Record>& table, AwardsOf awardsOf) {
    for (const Record& row : table.records()) {
        for (const Award& award : std::invoke(awardsOf, row)) g_GetWayItemTable.addItem(way, award);
    }
}
