#pragma once
#include <string>
#include <string_view>

/// Links are the short keys by which tasks, hints and notices name a place in the game: "arena",
/// "hero_skill". Where each leads stands in the table at the end of qyLinkHelper.cpp.
namespace qyLinkHelper {

/// Goes there, or tells the player why not yet. An unknown key does nothing.
void execLink(std::string_view key);
bool isLink(std::string_view key);
/// What opens the place, in words; empty once it is open.
std::string lockOf(std::string_view key);

}  // namespace qyLinkHelper
