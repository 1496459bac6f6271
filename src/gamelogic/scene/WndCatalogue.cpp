/*
 * Indexes the catalogue's entries by name, so that an opener can be found from text. It stores
 * pointers, so each listed entry must outlive the table.
 */
#include "gamelogic/scene/WndCatalogue.h"

#include "gamelogic/scene/Opener.h"

namespace {

// Filled before main, so the table must make itself.
std::map<std::string_view, const WndEntry*>& entries() {
    static std::map<std::string_view, const WndEntry*> all;
    return all;
}

}  // namespace

const std::map<std::string_view, const WndEntry*>& wndEntries() { return entries(); }

const WndEntry* findOpener(std::string_view name) {
    const auto found = entries().find(name);
    // Entries made by WND_CALL are listed too, but give null here.
    return found != entries().end() && found->second->opens ? found->second : nullptr;
}

std::set<std::string_view> wndCatalogue() {
    std::set<std::string_view> classes;
    for (const auto& [name, entry] : entries()) classes.insert(entry->wndClass);
    return classes;
}

// The first entry of a name stays; a second one changes nothing and answers false.
bool listWndEntry(const WndEntry& entry) { return entries().emplace(entry.name, &entry).second; }
