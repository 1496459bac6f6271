/*
 * Binds the announcements of gains, a new hero and a VIP level to the windows that show them.
 */
#include "gamecore/player/Announcer.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/tavern/Openers.h"
#include "gamelogic/vip/Openers.h"

namespace {

constexpr std::size_t kMostInSmallWindow = 5;

const Announcers windows = {{
    .showGains =
        [](const std::vector<Award>& gains) {
            // Five awards still go to the small window, a sixth brings the large one.
            gains.size() > kMostInSmallWindow ? showAwardMuchWnd(gains) : showAwardWnd(gains);
        },
    .presentHero =
        [](const Award& hero, const std::function<void()>& then) {
            // The caller learns from the result whether a window came up.
            return showPubGetHeroWnd(hero, then, false) != nullptr;
        },
    .celebrateVipLevel = [] { showVipLevelUpWnd(); },
}};

}  // namespace
