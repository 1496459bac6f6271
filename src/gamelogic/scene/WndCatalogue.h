#pragma once
#include <map>
#include <set>
#include <string_view>

struct WndClass;
struct WndEntry;

/// The rows of every feature's Openers.h, by name.
const std::map<std::string_view, const WndEntry*>& wndEntries();
/// Null when there is no opener of that name.
const WndEntry* findOpener(std::string_view name);

/// Every window class that an opener names.
std::set<std::string_view> wndCatalogue();

/// A window that is registered twice ends the program as it starts. So a test takes the game's own out before
/// it registers another, and puts it back afterwards.
WndClass exchangeWndClass(std::string_view name, WndClass other);

/// For the source that cmake/Openers.cmake writes.
bool listWndEntry(const WndEntry& entry);
