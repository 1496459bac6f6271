/*
 * Lists each table's files by address on construction, and loads them in the order named.
 */
#include "tables/common/TableList.h"

TableFiles::TableFiles(TableLoader loader, std::initializer_list<const char*> names) : loader_(loader) {
    for (const char* name : names) paths_.push_back(fmt::format("config/{}", name));
    list().push_back(this);
}

void TableFiles::load() const {
    for (const std::string& path : paths_) loader_.load(path);
}

std::span<const TableFiles* const> TableFiles::all() { return list(); }

std::vector<const TableFiles*>& TableFiles::list() {
    // Built on first use, so global tables can register during start-up in whatever order their
    // source files are initialised.
    static std::vector<const TableFiles*> files;
    return files;
}
