/*
 * Raises a god, takes another one into battle, wins one from a chapter and looks at the panels of
 * a god that can't grow further. `gods()` reads the client's copy, so the checks there see a
 * change only after it has reached the client. Two of the walks prepare the saved role first, one
 * by removing a god and one by lifting everything to its limit.
 */
#include "battle/Battle.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "localserver/god/Gods.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"

namespace {

const GodInfo& gods() { return g_GameData.GodInfo; }

/// Winning any level brings what the chapters passed have earned.
void forgetTheBow(Role& role) { std::erase(role.game.GodInfo.GodList, 4); }

void raiseToTheTop(Role& role) {
    GodInfo& raised = role.game.GodInfo;
    // Level and star are set before `recountGods`, which works from them. The ninth skill, at
    // index 8, gets its level only after that.
    raised.Level = role.level();
    raised.Star = 9;
    recountGods(raised);
    raised.SkillList[8].Level = 20;
}

}  // namespace

WALK(god_growth, Veteran) {
    visitBuilding(player, EBuildingType::God);
    player.tap("btnLvUp");
    const double strength = g_GameData.Formation.FV;
    // Holding the button feeds again and again. The level reached is noted below, so that
    // `btnAuto` has to raise it further by itself.
    player.hold("btnFrame4", 2);
    CHECK(gods().Level > 40);
    player.rest(3);
    const int fed = gods().Level;
    player.tap("btnAuto");
    CHECK(gods().Level > fed);
    CHECK(g_GameData.Formation.FV > strength);
    player.rest(3);
    picture("raised");
    player.tap("panel/btnClose");

    player.tapEach({"btnStarUp", "panel/btnStarUp"});
    CHECK_EQ(gods().Star, 4);
    player.rest(3);
    player.tap("panel/btnClose");

    player.tapEach({"skill.1/btnSkill", "btnSkillUp"});
    CHECK_EQ(gods().SkillList[0].Level, 2);
    player.rest(3);
    picture("learnt");
    player.tap("panel/btnClose");
    player.rest(0.5);
    picture("grown");
}

WALK(god_into_battle, Veteran) {
    player.tapEach({"menuFormation", "btnGod"});
    player.waitForWindow("qyGodListWnd");
    CHECK(player.find("spuse"));
    player.tap("btnRight");
    player.rest(1);
    const std::string name = player.read("lbName");
    picture("another");
    // A tap on the middle of the wheel opens the details of the god shown; going back returns to
    // the choice, which `btnSure` then confirms.
    player.tapAt(Traveller::middleOf(*player.find("circleScrollView")));
    player.waitForWindow("qyGodDetailWnd");
    player.pressBack();
    player.tap("btnSure");
    CHECK(gods().GodId != 5);
    player.waitForWindow("qyFormationWnd");
    picture("in_the_line_up");
    player.tap("btnClose");

    player.tapEach({"btnFight", "chapter.1", "level.3", "btnAttack", "btnStart"});
    player.waitForWindow("qyCombatWnd");
    // The choice made in the line-up must be the god that the battle really uses, not just the one
    // displayed.
    CHECK_EQ(g_CombatSystem->getLegend()->getId(), gods().GodId);
    CHECK(player.find("spriteLegend"));
}

WALK(god_from_a_chapter, Veteran, forgetTheBow) {
    player.tapEach({"btnFight", "chapter.1", "level.1", "btnAttack", "btnStart"});
    player.waitForWindow("qyBalanceWinWnd", 300);
    player.waitForWindow("qyShowNewGodWnd");
    CHECK_EQ(player.read("lbName"), "轩辕神弓");
    player.tap("btnGoOn");
    CHECK(!player.seesWindow("qyShowNewGodWnd"));
}

WALK(god_at_the_top, Veteran, raiseToTheTop) {
    visitBuilding(player, EBuildingType::God);
    for (const char* way : {"btnLvUp", "btnStarUp", "skill.9/btnSkill"}) {
        player.tap(way);
        player.waitForControl("highest");
        // At the top a panel shows only the notice, with neither the slots for feeding nor the
        // controls for raising.
        CHECK(!player.find("slots") && !player.find("raising"));
        player.tap("panel/btnClose");
        player.rest(0.5);
    }
}
