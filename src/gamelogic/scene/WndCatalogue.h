#pragma once
#include <map>
#include <string_view>
#include <vector>

struct WndClass;
struct WndEntry;

/// The rows of every feature's Openers.h, by name.
const std::map<std::string_view, const WndEntry*>& wndEntries();
/// Null when there is no opener of that name.
const WndEntry* findOpener(std::string_view name);

struct CataloguedWnd {
    std::string_view wndClass;
    bool isBuilt;
};
/// Every window class that an opener names, in the order of the alphabet.
std::vector<CataloguedWnd> wndCatalogue();

/// A window that is registered twice ends the program as it starts. So a test takes the game's own out before
/// it registers another, and puts it back afterwards.
WndClass exchangeWndClass(std::string_view name, WndClass other);

/// For the source that cmake/Openers.cmake writes.
bool listWndEntry(const WndEntry& entry);
