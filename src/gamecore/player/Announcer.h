#pragma once
#include "platform/Registered.h"
#include "tables/common/Award.h"

/// How players hear at once, wherever they are, what the state of the game has brought. The windows for it
/// lie above this layer; without any nothing shows.
struct Announcer {
    std::function<void(const std::vector<Award>& gains)> showGains;
    /// False when it can't; else `then` follows when the player has seen the hero.
    std::function<bool(const Award& hero, const std::function<void()>& then)> presentHero;
    std::function<void()> celebrateVipLevel;
};
using Announcers = platform::Registered<Announcer>;
