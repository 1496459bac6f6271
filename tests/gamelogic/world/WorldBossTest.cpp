/*
 * Follows the world boss from a blow to the award, as the client shows it and as the server books
 * it. Each battle is replaced by its report, after which the boss window is opened again and so
 * shows the new state. Tests move a manual clock to reach the end of the boss's hours or another
 * day. Several actions are tried twice, by button and by a request sent directly, because both the
 * window and the server have to refuse what is out of place.
 */
#include "base/util/Durations.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/world/Openers.h"
#include "localserver/ServerTime.h"
#include "protocol/world/Messages.h"
#include "tables/world/qyWorldBossRankAwardTable.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;

/// What every place of the ranking gets, the first fifty.
constexpr int kFirstAward = 2042201;

/// The veteran before the world boss. The battles themselves aren't fought: only their reports count here.
class WorldBossTest : public AsVeteran {
protected:
    void SetUp() override {
        AsVeteran::SetUp();
        open();
    }

    // Also called after the clock was moved or a battle fought; the second of rest leaves time for
    // the fresh state to arrive.
    void open() {
        showWorldBoss();
        player.rest(1);
    }
    // Throws if no state has arrived yet, so it belongs after open.
    static WorldBoss::Self self() { return g_Self->kWorldHandler->worldBossSelfInfo.value(); }
    static WorldBoss::Boss boss() { return g_Self->kWorldHandler->worldBossInfo.value(); }
    static double diamonds() { return g_GameData.Wealth[ECommonAwardType::Diamond]; }
    static int books() {
        const ItemEntry* held = g_GameData.BagItemList.find(kFirstAward);
        return held ? held->Count : 0;
    }

    /// Starts a battle, leaves it and reports what it would have come to.
    void strike(double percent, double damage) {
        ask::WS_WorldBoss_StartFight_Req();
        player.waitForWindow("qyCombatWnd");
        const Fight& fight = game.role().notes.Fight;
        // The server's notes hold the seed and the count of the battle it has just started, and
        // the report has to repeat them. They are read after the combat window has appeared, as
        // earlier they could belong to the battle before.
        ask::WS_WorldBoss_FightResult_Req(percent, damage, fight.RandomSeed,
                                          fight.Terms["FightCount"].integer());
        player.rest(0.5);
        // Ends the combat on the client's side as well, as the report alone doesn't close it.
        g_CombatSystem->finish();
        player.rest(0.5);
        open();
    }
};

TEST_F(WorldBossTest, WhoeverStrikesTheLastBlowIsPaidAtOnceAndTheRankingsAwardWaits) {
    const double before = diamonds();
    // A report of 100 percent takes the boss's whole life, whatever it had lost before.
    strike(100, 1e9);
    EXPECT_EQ(diamonds(), before + 100);
    EXPECT_TRUE(g_Self->kWorldHandler->isWorldBossDead());
    EXPECT_TRUE(player.find("spBeaten"));
    for (const char* button : {"btnFight", "btnBuy", "btnInspire"}) {
        player.tap(button);
        EXPECT_EQ(player.toast(), "首领已被击败") << button;
    }
    // Sent past the window, whose buttons have just refused: the server must not take diamonds for
    // a beaten boss either.
    ask::WS_WorldBoss_BuyFightTimes_Req();
    player.rest(0.5);
    EXPECT_EQ(diamonds(), before + 100) << "nor for what is of no use any more";

    const int booksBefore = books();
    player.tap("btnAward");
    player.tap("btnGet");
    player.rest(0.5);
    EXPECT_EQ(books(), booksBefore + 50) << "the first place";
    EXPECT_FALSE(showWorldBossAward.isShown());
    EXPECT_FALSE(player.find("btnAward"));
    // The button is gone, so the second claim goes straight to the server.
    ask::WS_WorldBoss_GetAward_Req();
    player.rest(0.5);
    EXPECT_EQ(books(), booksBefore + 50) << "once";
}

TEST_F(WorldBossTest, ABossThatGotAwayLeavesItsAwardAndAnotherOneComes) {
    ManualServerClock clock;
    // One percent leaves the boss alive, so that it can get away at the end of the day. One of the
    // five fights is used up.
    strike(1, 1e9);
    EXPECT_EQ(self().FightCount, 4);
    const int first = boss().BossId;
    clock.now += kSecondsADay;
    open();
    EXPECT_NE(boss().BossId, first);
    EXPECT_GT(boss().HpPercent, 98) << "the others have hardly begun";
    EXPECT_EQ(self().FightCount, 5);
    // The old boss's award stands beside the fresh fights against the new one.
    EXPECT_EQ(self().AwardState, EWorldBossAwardState::OnlyPartInAward);

    // A second day passes without a claim, and the change of the boss must not wipe out the award.
    clock.now += kSecondsADay;
    open();
    EXPECT_TRUE(player.find("btnAward")) << "it waits however long the player is away";
}

TEST_F(WorldBossTest, StandsThereOnlyInItsHoursAndPaysWhenTheyEnd) {
    ManualServerClock clock;
    // Leaves one percent, so the award can't come from a last blow and has to wait for the end of
    // the hours.
    strike(99, 1e9);
    // The boss stands from 12 to 20, eight hours. From whatever moment in them the blow was
    // struck, eight hours later is 20 o'clock or after it.
    clock.now += 8 * kHour;
    player.rest(11);
    open();
    EXPECT_TRUE(player.find("btnAward"));
    for (const char* button : {"btnFight", "btnBuy", "btnInspire"}) {
        player.tap(button);
        EXPECT_EQ(player.toast(), "世界首领在每周一至周五12点至20点出现") << button;
    }
    // The server must keep to the hours too, even when no button stands in between.
    ask::WS_WorldBoss_StartFight_Req();
    player.rest(0.5);
    EXPECT_FALSE(player.seesWindow("qyCombatWnd"));

    const int before = books();
    player.tapEach({"btnAward", "btnGet"});
    player.rest(0.5);
    EXPECT_EQ(books(), before + 50);
    // Five hours after some time between 20 and 4 o'clock is past midnight, so the new day begins
    // without paying the old ranking again.
    clock.now += 5 * kHour;
    open();
    EXPECT_FALSE(player.find("btnAward")) << "the night pays nothing again";
}

TEST_F(WorldBossTest, ACoolDownOffersToBeClearedInsteadOfAFight) {
    // The blow is weak on purpose: the boss survives, and the cool-down is what stands in the way
    // of the next fight.
    strike(1, 1000);
    player.tap("btnFight");
    EXPECT_FALSE(player.seesWindow("qyEmbattleWnd"));
    const double before = diamonds();
    // Spoils the clearing once. It must cost nothing, and the question must come again at the next
    // tap.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    player.tap("btnYes");
    player.rest(0.5);
    EXPECT_EQ(diamonds(), before);
    player.tap("btnFight");
    player.tap("btnYes");
    player.rest(0.5);
    EXPECT_EQ(diamonds(), before - 20);
    // With the cool-down paid off, the same button now leads to the line-up, and going back from
    // there returns to the boss.
    player.tap("btnFight");
    player.waitForWindow("qyEmbattleWnd");
    player.pressBack();
    player.waitForWindow("qyWorldBossWnd");
}

TEST_F(WorldBossTest, WhatALostAnswerHasChangedShows) {
    // The server carries out the purchase and only its answer is lost. After the connection is
    // back, the window has to show 5 + 1 = 6 fights without another tap.
    game.switches().hangUpNext = true;
    player.tapEach({"btnBuy", "btnYes"});
    player.rest(10);
    EXPECT_EQ(player.read("lbFights"), "剩余次数：6");

    player.tap("btnInspire");
    player.waitForWindow("qyWorldBossInspireWnd");
    game.switches().hangUpNext = true;
    player.tapEach({"btnInspire", "btnYes"});
    player.rest(10);
    EXPECT_TRUE(player.find("lbInspired"));
    player.pressBack();

    // The award needs a beaten boss, so the blow comes last: afterwards neither fights nor
    // inspiration could be bought.
    strike(100, 1e9);
    player.tap("btnAward");
    player.waitForWindow("qyWorldBossAwardWnd");
    game.switches().hangUpNext = true;
    player.tap("btnGet");
    player.rest(10);
    EXPECT_FALSE(player.seesWindow("qyWorldBossAwardWnd"));
}

TEST_F(WorldBossTest, SenselessAnswersLeaveTheScreenUsable) {
    qyWorldHandler& world = *g_Self->kWorldHandler;
    // Text where a record is expected leaves the client without a boss, so btnFight has to go and
    // not act on remains.
    world.updateWorldBossInfo(Value::record({{"BossInfo", "senseless"}}));
    world.updateWorldBossBuffList({});
    g_GameEventMgr->sendEvent(qyGameEvent::Event_WorldBoss_GetInfo_Ack);
    EXPECT_FALSE(player.find("btnFight"));
    // The windows are opened on the senseless state and closed again; that they survive it is the
    // test.
    showWorldBossInspire();
    showWorldBossAward();
    showWorldBossRank(Value::record());
    player.rest(0.5);
    showWorldBossRank.hide();
    showWorldBossAward.hide();
    showWorldBossInspire.hide();
    // Asks the server again, and its proper answer must be enough to repair the screen.
    open();
    EXPECT_TRUE(player.find("btnFight"));
}

TEST_F(WorldBossTest, EveryPlaceHasTheAwardOfItsBand) {
    const auto books = [](int place) {
        const auto& awards = g_WorldBossRankAwardTable.getRankAward(place);
        return awards.empty() ? 0 : awards.front().awardCount;
    };
    // The places are picked at the edges of bands: 4 and 5 share one, 6 begins the next, and 500
    // is the last to get something. For 501 the table gives an empty list, counted here as 0.
    const std::pair<int, int> places[] = {{1, 50}, {4, 20}, {5, 20}, {6, 15}, {500, 1}, {501, 0}};
    for (const auto& [place, count] : places) EXPECT_EQ(books(place), count) << place;
}

}  // namespace
