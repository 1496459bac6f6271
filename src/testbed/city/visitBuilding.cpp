#include "testbed/city/visitBuilding.h"

#include "gamelogic/city/qyMainScene_Hero.h"
#include "gamelogic/city/qyMainWnd.h"
#include "gamelogic/city/qyMainWnd_Scene.h"
#include "gamelogic/scene/qyMainScene.h"
#include "testbed/Traveller.h"

namespace {

/// Whether a tap there would greet somebody who walks by.
bool isSomebodyAt(Vec2 place, const Node& street) {
    if (!street.isVisible()) return false;
    if (dynamic_cast<const qyMainScene_Hero*>(&street)) return street.find("btnATouch")->containsWorld(place);
    return std::ranges::any_of(street.children(),
                               [&](const NodePtr& child) { return isSomebodyAt(place, *child); });
}

}  // namespace

void visitBuilding(Traveller& player, EBuildingType type) {
    auto& home = *g_MainScene->wnd<qyMainWnd>();
    qyMainWnd_Scene& city = *home.mainScene;
    city.rotateScene(static_cast<float>(findBuilding(type)->rotate));
    const Vec2 banner = Traveller::middleOf(*city.buildingHandler->getBuildNode(type)->find("spriteBanner"));
    player.waitFor("the way to be free", [&] { return !isSomebodyAt(banner, home); });
    player.tapAt(banner);
}
