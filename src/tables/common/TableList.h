#pragma once
#include "base/data/LoadTable.h"

/// A design data table with the files below config that fill it. Tables enter themselves by these lines, in
/// the order in which they are loaded:
///
///     TABLE(g_TitleTable, "titles");
#define TABLE(table, ...)  \
    decltype(table) table; \
    static const TableFiles table##Files(TableLoader(table), {__VA_ARGS__})

class TableFiles {
public:
    TableFiles(TableLoader loader, std::initializer_list<const char*> names);

    void load() const;
    const TableLoader& loader() const { return loader_; }
    const std::string& path() const { return paths_.front(); }

    static std::span<const TableFiles* const> all();

private:
    static std::vector<const TableFiles*>& list();

    TableLoader loader_;
    std::vector<std::string> paths_;
};
