/*
 * Taps a building at the place of its banner. The city is turned before the banner is measured,
 * since turning moves it, and the tap waits until neither the network circle nor a strolling hero
 * would catch it instead.
 */
#include "testbed/city/visitBuilding.h"

#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/city/qyMainScene_Hero.h"
#include "gamelogic/city/qyMainWnd.h"
#include "gamelogic/city/qyMainWnd_Scene.h"
#include "gamelogic/scene/qyMainScene.h"
#include "testbed/Traveller.h"
#include "testbed/common/isSomebodyAt.h"

void visitBuilding(Traveller& player, EBuildingType type) {
    auto& home = *g_MainScene->wnd<qyMainWnd>();
    qyMainWnd_Scene& city = *home.mainScene;
    city.rotateScene(static_cast<float>(findBuilding(type)->rotate));
    const Vec2 banner = Traveller::middleOf(*city.buildingHandler->getBuildNode(type)->find("spriteBanner"));
    player.waitFor("the way to be free", [&] {
        return !g_WsMsgHandler->circle.isShown() &&
               !isSomebodyAt<qyMainScene_Hero>(banner, home, "btnATouch");
    });
    player.tapAt(banner);
}
