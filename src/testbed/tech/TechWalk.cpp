/*
 * Raises one technology step by step and then to its cap, and studies a formation from nothing
 * until it can be seen in the line-up.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"

namespace {

int levelOf(int tech) { return g_Self->kTechHandler->getStudyedTechLevel(tech); }

// Removes the formation's entry from the role, so that the walk finds it unstudied and one tap
// takes it to level 1. A role without the entry stays as it is.
void forgetTheArrow(Role& role) {
    std::erase_if(role.game.TechList, [](const TechEntry& tech) { return tech.TechId == 2001; });
}

}  // namespace

WALK(tech_research, Veteran, forgetTheArrow) {
    visitBuilding(player, EBuildingType::Tech);
    const int before = levelOf(1001);
    const double strength = g_GameData.Formation.FV;
    player.tap("btnUp");
    CHECK_EQ(levelOf(1001), before + 1);
    CHECK(g_GameData.Formation.FV > strength);
    player.rest(3);
    // Runs on from the single step to level 90, where the needs of the next level are shown.
    player.tap("btnAuto");
    CHECK_EQ(levelOf(1001), 90);
    player.rest(3);
    CHECK(player.find("lbNeeds"));
    picture("at_the_cap");

    player.tapEach({"tab2", "tab4", "tab3"});
    CHECK_EQ(player.readRow("锋矢阵", "lbLevel"), "未研究");
    player.tap("btnUp");
    CHECK_EQ(levelOf(2001), 1);
    player.rest(3);
    player.tap("btnClose");

    player.tap("menuFormation");
    player.tap("btnShapes");
    CHECK(player.seesText("锋矢阵"));
    picture("in_the_line_up");
}
