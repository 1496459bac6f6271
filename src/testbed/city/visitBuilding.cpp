#include "testbed/city/visitBuilding.h"

#include "gamelogic/city/qyMainWnd.h"
#include "gamelogic/city/qyMainWnd_Scene.h"
#include "gamelogic/scene/qyMainScene.h"
#include "testbed/Traveller.h"

void visitBuilding(Traveller& player, EBuildingType type) {
    qyMainWnd_Scene& city = *g_MainScene->wnd<qyMainWnd>()->mainScene;
    city.rotateScene(static_cast<float>(findBuilding(type)->rotate));
    player.tapAt(Traveller::middleOf(*city.buildingHandler->getBuildNode(type)->find("spriteBanner")));
}
