/*
 * Fights a boss battle from the map to the statistics, trying the controls of the battle window on
 * the way. The enemies are first given enough health to outlast those steps, and finishOff then
 * brings the end about. Dialogues may interrupt the fight, so listen() taps them away wherever the
 * walk would otherwise be held up.
 */
#include "battle/Battle.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "localserver/campaign/CampaignProgress.h"
#include "testbed/Walk.h"

namespace {

constexpr double kLongestBattle = 300;

Battle& battle() { return *g_CombatSystem->battle(); }

// Without its stars the level counts as not yet won, so the boss is introduced again.
void forgetFirstBoss(Role& role) { levelProgress(role, {1, 10003, ELevelType::Normal}).StarCount = 0; }

void listen(Traveller& player) {
    while (player.seesWindow("qyCombatTalkWnd")) player.tap("btnTalk");
}

/// The first chapter's enemies would fall to the veteran's first blow.
void hardenEnemies() {
    for (qyHero* enemy : battle().getHeros(ForceType::Right)) {
        enemy->maxHp = 1e8;
        enemy->curHp = enemy->maxHp * 0.45;
    }
}

void finishOff(Traveller& player) {
    // Runs anew at each check, so enemies who join later are weakened as well and a dialogue that
    // opens meanwhile is closed.
    const auto weakenUntilWon = [&] {
        for (qyHero* enemy : battle().getLivedHeros(ForceType::Right)) enemy->curHp = 1;
        listen(player);
        return player.seesWindow("qyBalanceWinWnd");
    };
    player.waitFor("the victory", weakenUntilWon, kLongestBattle);
}

}  // namespace

WALK(combat_boss, Veteran, forgetFirstBoss) {
    player.tapEach({"btnFight", "chapter.1", "level.3", "btnAttack", "btnStart"});
    player.waitForWindow("qyCombatWnd");
    hardenEnemies();
    player.waitFor("the banner", [&] { return player.find("nodeLeftShape/spBanner"); });
    player.rest(0.7);
    picture("banner");
    player.waitForWindow("qyShowNewBossWnd");
    CHECK_EQ(player.read("lbBossName"), battle().getBossHero()->heroRecord.name.text);
    player.tap("btnGoOn");
    listen(player);

    player.tap("btnPause");
    player.waitForWindow("qyCombatPauseWnd");
    player.pressBack();
    player.tap("btnFocus");
    player.tap("btnTouch.1");
    // The controls count from 1 and the list from 0, so btnTouch.1 is enemy 0.
    CHECK(battle().focus.getTarget() == battle().getHeros(ForceType::Right)[0]);
    CHECK_EQ(player.read("lbFocusRounds"), "3");

    player.tapEach({"btnSendBulllet", "btnFace"});
    player.type("inputBox", "好强");
    player.tapRow(2, "", "faces");
    player.tap("btnColor");
    picture("writing");
    player.tapEach({"btnRed", "btnSend"});
    CHECK(player.seesText("<<好强"));

    player.tap("btnMyBuff");
    picture("bonuses");
    CHECK(player.read("own/line.2/lbGains").find('+') != std::string::npos);
    player.tap("btnTouchBuff");

    const auto ringOrFifthBlow = [&] { return player.find("btnQte") || player.read("lbCombo") == "5"; };
    // The comma makes each turn wait first, for a ring or a combo of 5, and then go on only if
    // there is a ring. The fifth blow therefore ends the loop.
    for (int ring = 1; player.waitFor("a ring", ringOrFifthBlow, kLongestBattle), player.find("btnQte");
         ++ring) {
        player.rest(0.6);
        // Only the second ring is pictured, before and after the tap.
        if (ring == 2) picture("ring");
        player.tap("btnQte");
        player.rest(0.15);
        if (ring == 2) picture("tapped");
    }

    finishOff(player);
    player.tap("btnStat");
    player.rest(1.5);
    picture("statistics");
    CHECK(player.find("spMvp"));
    player.tap("tab2");
    CHECK(player.find("own.1/lbHp"));
}
