#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"

namespace {

/// Past the first lessons, and before most that others have.
void beTwelve(Role& role) { role.game.BaseInfo.Level = 12; }

/// Each page of what has come up, and back to the city.
void leafThrough(Traveller& player) {
    constexpr double kLook = 0.8;
    player.rest(kLook);
    for (const char* tab : {"tab2", "tab3", "tab4", "tab5", "tab6"}) {
        if (!player.find(tab)) break;
        player.tap(tab);
        player.rest(kLook);
    }
    while (!visibleWindows().empty()) {
        player.pressBack();
        player.rest(kLook);
    }
}

}  // namespace

/// What others have filled long ago is empty, closed or out of reach for a newcomer.
WALK(home_newcomer_everywhere, Newcomer, beTwelve) {
    player.rest(1);
    for (const char* door : {"menuFormation", "menuHero", "menuBag", "menuTask", "menuFriend", "menuLegion",
                             "btnFight", "btnHead", "btnVip", "btnMail", "btnWelfare", "btnGmActivity",
                             "btnGift", "btnNewerTask", "btnChat", "btnNotice"}) {
        player.tap(door);
        leafThrough(player);
    }
    for (const Building& building : buildings()) {
        visitBuilding(player, building.type);
        leafThrough(player);
    }
}
