/*
 * Plays the legion's boss chain against the local server: fights, awards, halos, rankings and the
 * weekly reset. strike starts a battle, sends a made-up report and returns to the boss window, so
 * that a test can go on from fresh data. Client records are read through legion(), while kBosses,
 * kMailbox and game.role() show or change the server's side. Refused and lost answers are brought
 * about by switches that have to be set just before the request they concern.
 */
#include "base/util/ClientSettings.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/combat/resultRequest.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/onTheseTerms.h"
#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "localserver/legion/LegionBosses.h"
#include "localserver/mail/Mailbox.h"
#include "protocol/legion/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;

constexpr int kCurrent = 5;

/// The leader of a legion whose others have beaten four bosses and begun with the fifth. The battles
/// themselves aren't fought: only their reports count here.
class LegionBossTest : public AsVeteran {
protected:
    void SetUp() override {
        AsVeteran::SetUp();
        open();
    }

    void open() {
        showLegionBoss();
        player.rest(1);
    }
    static qyLegionHandler& legion() { return *g_Self->kLegionHandler; }
    // An unknown id gives a default Boss, so a check fails on its value instead of on a null
    // pointer.
    static LegionDetail::Boss boss(int id) {
        const auto* found = legion().getLegionBossInfoById(id);
        return found ? *found : LegionDetail::Boss{};
    }
    static ELegionBossState state(int id) { return boss(id).State; }
    static LegionInfo::BossFights fights() { return legion().bossFights(); }
    static double gold() { return g_GameData.Wealth[ECommonAwardType::Gold]; }
    static double diamonds() { return g_GameData.Wealth[ECommonAwardType::Diamond]; }
    // Counts in the server's mailbox, by the number at the end of the title's key: kind 7 matches
    // "mailList.title.7".
    std::size_t mails(int kind) {
        return static_cast<std::size_t>(
            std::ranges::count_if(kMailbox.of(game.role()).MailList, [&](const MailEntry& mail) {
                return mail.Title.written()["Data"].text() == fmt::format("mailList.title.{}", kind);
            }));
    }

    /// Starts a battle, leaves it and reports what it would have come to.
    void strike(int bossId, double percent, double damage) {
        // Set before the request, as the fight refers to this boss from its start.
        legion().fightBossId = bossId;
        ask::WS_LegionBoss_StartFight_Req(bossId);
        player.waitForWindow("qyCombatWnd");
        // Reported while the battle's window is still open; finish ends the battle afterwards.
        report(bossId, percent, damage);
        player.rest(0.5);
        EXPECT_FALSE(player.seesWindow("qyAwardWnd")) << "the result tells what it brought";
        g_CombatSystem->finish();
        player.rest(0.5);
        open();
    }
    void report(int bossId, double percent, double damage) {
        constexpr auto kReport = MSG_ID::WS_LegionBoss_FightResult_Req;
        // The seed is the one the server noted when the fight began, so a report needs a started
        // battle.
        const Value outcome = Value::record({{"RandomSeed", game.role().notes.Fight.RandomSeed},
                                             {"HpPercent", percent},
                                             {"HurtHp", damage},
                                             {"BossId", bossId}});
        g_WsMsgHandler->wsPackMsg(g_WsMsgHandler->complete({kReport, outcome}), kReport);
    }
    void claim(int bossId) {
        ask::WS_LegionBoss_GetAward_Req(bossId);
        player.rest(0.5);
    }
};

TEST_F(LegionBossTest, TheLastBlowOpensTheNextBossAndPaysOnce) {
    EXPECT_EQ(state(kCurrent), ELegionBossState::Fighting);
    EXPECT_EQ(state(kCurrent + 1), ELegionBossState::PreLevelNotPass);
    EXPECT_EQ(state(16), ELegionBossState::Locked);
    strike(kCurrent, 20, 1000);
    // Of the 75 percent left, the strike takes 20 and the others 8, which leaves 47. The next
    // strike of 60 is therefore the last.
    EXPECT_EQ(boss(kCurrent).LeftHp, 75 - 20 - 8) << "the others fight on meanwhile";
    strike(kCurrent, 60, 1e9);
    EXPECT_EQ(state(kCurrent), ELegionBossState::Pass);
    EXPECT_EQ(state(kCurrent + 1), ELegionBossState::Fighting);
    EXPECT_EQ(boss(kCurrent).BestHurtInfo->PlayerInfo.RoleName, g_GameData.BaseInfo.RoleName);
    EXPECT_EQ(mails(7), 1U) << "for the first place in the ranking";

    const double before = gold();
    claim(kCurrent);
    EXPECT_EQ(gold(), before + 200000);
    // Neither a second claim nor one for a boss that still stands adds to the gold.
    claim(kCurrent);
    claim(kCurrent + 1);
    EXPECT_EQ(gold(), before + 200000);
}

// The same report carries either figure, depending on the setting bossHpPercent. At the start of
// the battle nothing is lost, so the one is 0 and the other the boss's LeftHp.
TEST_F(LegionBossTest, ServersAreToldWhatItHasLostOrWhatItHasLeft) {
    legion().fightBossId = kCurrent;
    ask::WS_LegionBoss_StartFight_Req(kCurrent);
    player.waitForWindow("qyCombatWnd");
    const auto told = [] { return resultRequest(*g_CombatSystem)["HpPercent"].number(); };
    EXPECT_EQ(told(), 0);
    const OtherSettings settings(Value::record({{"bossHpPercent", "left"}}));
    EXPECT_EQ(told(), boss(kCurrent).LeftHp);
}

TEST_F(LegionBossTest, ThreeFightsADayAndANewChainEveryWeek) {
    ManualServerClock clock;
    // One percent each time, so that the boss survives the three fights.
    for (int fight = 0; fight < 3; ++fight) strike(kCurrent, 1, 1000);
    EXPECT_EQ(player.read("lbFights"), "0/3");
    EXPECT_EQ(deedsToday(game.role(), Deed::FightLegionBoss), 3);
    player.tap("btnFight");
    EXPECT_EQ(player.toast(), "挑战次数已用完");
    // Asks past the window's own check, to see that the server refuses the fourth fight too.
    ask::WS_LegionBoss_StartFight_Req(kCurrent);
    player.rest(0.5);
    EXPECT_FALSE(player.seesWindow("qyCombatWnd"));
    // Takes the award of boss 1 and leaves those of 2, 3 and 4, which is why three mails come
    // after the reset.
    claim(1);

    // Jumps to the moment of the reset; the request then fetches the new chain.
    clock.now = fights().ResetTm;
    ask::WS_LegionBoss_GetInfo_Req();
    player.rest(1);
    EXPECT_EQ(player.read("lbFights"), "3/3");
    // The others may have beaten some bosses of the new chain already, so the first one standing
    // is looked for.
    int first = 1;
    while (state(first) == ELegionBossState::Pass) ++first;
    EXPECT_GE(first, kCurrent);
    EXPECT_EQ(boss(first).LeftHp, 75) << "the others have begun with it";
    EXPECT_EQ(boss(1).AwardState, ClaimState::Waiting) << "can be earned again";
    EXPECT_EQ(mails(8), 3U) << "the other bosses' awards were left behind";
}

TEST_F(LegionBossTest, AHaloIsPaidOnceAndServesOneFight) {
    const double before = diamonds();
    player.tap("btnFight");
    player.waitForWindow("qyLegionBossHaloWnd");
    // The refusal has to leave both the diamonds and the window, with its tick, as they were: the
    // next attempt doesn't tick the halo again.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    player.tapEach({"halo.1/tick", "btnFight", "btnYes"});
    player.rest(0.5);
    EXPECT_EQ(diamonds(), before);
    EXPECT_TRUE(player.seesWindow("qyLegionBossHaloWnd"));

    // The server takes the 50 diamonds but its answer is lost. The client has to learn of the
    // purchase afterwards, or it would offer the halo a second time.
    game.switches().hangUpNext = true;
    player.tapEach({"btnFight", "btnYes"});
    player.rest(10);
    EXPECT_EQ(diamonds(), before - 50);
    if (!showLegionBossHalo.isShown()) showLegionBossHalo();
    player.rest(0.5);
    EXPECT_TRUE(player.find("halo.1/lbBought")) << "though the answer was lost";
    EXPECT_FALSE(player.find("halo.1/tick"));
    // Asks for the same halo once more, past the window that no longer offers it; the price isn't
    // taken twice.
    ask::WS_LegionBoss_BuyBuff_Req(Value::list({20001}));
    player.tap("btnYes");
    player.rest(0.5);
    EXPECT_EQ(diamonds(), before - 50);

    strike(kCurrent, 1, 1000);
    EXPECT_TRUE(fights().BuffList.empty());
}

TEST_F(LegionBossTest, NoHaloIsSoldOnceAllOpenBossesAreBeaten) {
    auto& chain = kBosses.of(game.role()).Chain;
    // Beats the first 15 bosses on the server directly. The sixteenth is locked, so none is left
    // to fight.
    for (auto& each : chain | std::views::take(15)) each.LeftHp = 0;
    ask::WS_LegionBoss_GetInfo_Req();
    player.rest(1);
    ASSERT_EQ(state(16), ELegionBossState::Locked);
    EXPECT_TRUE(player.find("btnFight")->isGrey());
    player.tap("btnFight");
    EXPECT_EQ(player.toast(), "该首领尚未开启");
    EXPECT_FALSE(player.seesWindow("qyLegionBossHaloWnd"));

    // A boss may fall while its halos are on offer.
    const double before = diamonds();
    // Sends the purchase without the window, which wouldn't open any more, so that the server
    // itself has to refuse it.
    onTheseTerms(request::WS_LegionBoss_BuyBuff(Value::list({20001})))();
    player.rest(0.5);
    EXPECT_EQ(player.toast(), "现在无法挑战该军团BOSS！[26342]");
    EXPECT_EQ(diamonds(), before);
    EXPECT_TRUE(kBosses.of(game.role()).BuffList.empty());
}

TEST_F(LegionBossTest, AnAwardWhoseAnswerWasLostShowsAsTaken) {
    const double before = gold();
    game.switches().hangUpNext = true;
    claim(1);
    // Long enough for the client to connect again and fetch the boss's state, which tells that the
    // award was taken.
    player.rest(15);
    EXPECT_EQ(gold(), before + 100000);
    EXPECT_EQ(boss(1).AwardState, ClaimState::Taken);
}

TEST_F(LegionBossTest, TooFewDiamondsBuyNothing) {
    // Enough for the first halo at 50, but not for both at 130. The client notices this itself and
    // sends nothing.
    g_GameData.Wealth.set(ECommonAwardType::Diamond, 60);
    player.tap("btnFight");
    player.waitForWindow("qyLegionBossHaloWnd");
    player.tapEach({"halo.1/tick", "halo.2/tick"});
    EXPECT_EQ(player.read("dgCost"), "130");
    player.tap("btnFight");
    EXPECT_EQ(player.toast(), "钻石不足");
    EXPECT_THAT(game.sent(MSG_ID::WS_LegionBoss_BuyBuff_Req), SizeIs(0));
}

TEST_F(LegionBossTest, ARankingNeverShowsAnotherBossesPlaces) {
    showLegionBossDamageRank(1);
    player.rest(1);
    EXPECT_GT(player.countRows(), 0);
    showLegionBossDamageRank.hide();
    // The refused request brings no places for boss 2, and those of boss 1 mustn't stay in their
    // stead.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    showLegionBossDamageRank(2);
    player.rest(1);
    EXPECT_EQ(player.countRows(), 0);
    showLegionBossDamageRank(kCurrent + 1);
    player.rest(1);
    EXPECT_EQ(player.countRows(), 0) << "nobody has hurt it";
}

// An empty list of bosses says nothing about who is beaten, so the button has to keep its text.
TEST_F(LegionBossTest, NoneIsBeatenBeforeTheyAreTold) {
    const std::string next = player.read("btnFight");
    legion().updateLegionBossInfo(Value::record({{"BossInfoList", Value::list()}}));
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionDetailAck);
    EXPECT_EQ(player.read("btnFight"), next);
}

TEST_F(LegionBossTest, AnUnearnedAwardShowsLongEnoughAfterATapOnItsBox) {
    const auto preview = [&] { return player.find("preview") != nullptr; };
    // Rows count from 0, so boss 5 stands in row 4.
    Node& box = *player.row(kCurrent - 1).find("btnBox");
    player.tapAt(player.middleOf(box));
    EXPECT_TRUE(preview());
    player.rest(2);
    EXPECT_FALSE(preview());
    EXPECT_THAT(game.sent(MSG_ID::WS_LegionBoss_GetAward_Req), SizeIs(0));
}

TEST_F(LegionBossTest, SenselessAnswersLeaveTheScreenUsable) {
    // A text where a list belongs. The tap mustn't lead to the halos then, and opening the window
    // again has to bring the rows back.
    legion().updateLegionBossInfo(Value::record({{"BossInfoList", "senseless"}}));
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionBoss_GetInfo_Ack);
    player.tap("btnFight");
    EXPECT_FALSE(player.seesWindow("qyLegionBossHaloWnd"));
    open();
    player.rest(1);
    EXPECT_GT(player.countRows(), 0) << "asked for anew";
}

}  // namespace
