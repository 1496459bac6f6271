/*
 * Dismisses the banner, which must give way to the newcomers' tasks.
 */
#include "testbed/Walk.h"

WALK(newcomer_banner, Newcomer) {
    player.tapEach({"btnBanner", "btnKnow"});
    player.waitForWindow("qyNewerTaskWnd");
    CHECK(!player.seesWindow("qyBannerWnd"));
}
