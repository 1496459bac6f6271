/*
 * Fights a trial, sweeps another and changes the target difficulty, each walk entering by the city
 * building. The attempts left on the label show what a fight or a sweep has used.
 */
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"
#include "testbed/combat/decideBattle.h"

WALK(trial_fight, Veteran) {
    visitBuilding(player, EBuildingType::Trial);
    player.tap("trial.4");
    CHECK_EQ(player.read("lbTrial"), "千里走单骑");
    player.rest(1);
    picture("chosen");
    player.tap("btnFight");
    winBattle(player);
    player.rest(2);
    picture("victory");
    player.tap("btnReturn");
    CHECK_EQ(player.read("lbLeft"), "剩余次数：5/6");
    CHECK(player.find("btnSweep"));
}

WALK(trial_sweep, Veteran) {
    visitBuilding(player, EBuildingType::Trial);
    player.tapRow(1);
    // The entry is used without a null check, so the role must already own this item.
    const int before = g_GameData.BagItemList.find(2030001)->Count;
    player.tap("btnSweep");
    player.tap("btnContinue");
    // The button serves twice: the tap above goes on with the sweep, and its return marks the end.
    player.waitForControl("btnContinue");
    picture("swept");
    CHECK_EQ(g_GameData.BagItemList.find(2030001)->Count, before + 200);  // doubled by the operators
    player.tap("btnClose");
    // One fewer than the 5/6 that a single fight leaves in trial_fight.
    CHECK_EQ(player.read("lbLeft"), "剩余次数：4/6");
}

WALK(trial_target, Veteran) {
    visitBuilding(player, EBuildingType::Trial);
    CHECK_EQ(player.read("lbTarget"), "简单难度");
    player.tap("btnTarget");
    CHECK_EQ(player.read("lbTarget"), "普通难度");
}
