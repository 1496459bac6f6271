/*
 * Plays the window of the legion dispute against the local server: a tap starts a search, the
 * request goes out after a wait, a countdown introduces the enemy, and then the battle begins.
 * Tests tap through that path or send the request themselves, which brings a match without the
 * search. The client's view lies in qyLegionDisputeHandler and g_GameData, the server's in
 * kDispute and kLegion. The rests are measured against the steps of that path, so a changed
 * duration can break several tests.
 */
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/qyLegionDisputeHandler.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/legionwar/Openers.h"
#include "localserver/legion/Legion.h"
#include "localserver/legionwar/Dispute.h"
#include "protocol/legion/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legion/LegionEnums.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs, testing::StartsWith;

class DisputeWnds : public AsVeteran {
protected:
    void open() {
        ask::WS_LegionDispute_GetDetail_Req();
        showLegionDisputeWnd();
        player.rest(1);
    }
    qyLegionDisputeHandler& told() { return *g_Self->kLegionDisputeHandler; }
    // Copies what the client holds, changes one field and passes the whole through the handler, as
    // news from the server would go. The other fields keep their values.
    void tellBase(const char* field, double value) {
        Value base = g_GameData["LegionDisputeBaseInfo"];
        base.set(field, value);
        told().updateLegionDisputeBaseInfo(Value::record({{"LegionDisputeBaseInfo", base}}));
    }
    /// Neither frames nor tests take the device's time.
    void passSeconds(double seconds) {
        // Moves the server's time and then rests a little over a second, so that what refreshes
        // once a second has run.
        qyTimeHandler& time = *g_Self->kTimeHandler;
        time.setServerTime(time.getServerTime() + seconds);
        player.rest(1.1);
    }
    bool canTap(const char* button) { return dynamic_cast<Button&>(*Traveller::find(button)).isEnabled(); }
    std::size_t searches() { return game.sent(MSG_ID::WS_LegionDispute_FightStart_Req).size(); }
};

TEST_F(DisputeWnds, ASearchWithoutAnAnswerGivesUpAndFreesTheButtons) {
    open();
    player.tap("btnFight");
    EXPECT_FALSE(canTap("btnClose"));
    // The request may take up to six seconds after the tap, so there is time to set the refusal
    // first. A refused search stays in view for a while and doesn't end at once.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    player.waitFor("the request", [this] { return searches() == 1; }, 6);
    player.rest(4);
    EXPECT_TRUE(player.find("btnCancel"));
    player.waitFor("the end", [] { return !Traveller::find("btnCancel"); }, 8);
    EXPECT_EQ(player.toast(), "未匹配到对手，请稍后再试");
    EXPECT_EQ(searches(), 1U);
    for (const char* button : {"btnFight", "btnClose", "btnRank", "btnRule"}) EXPECT_TRUE(canTap(button));
}

TEST_F(DisputeWnds, AMatchThatComesLateIsFoughtThoughTheLineBreaksOffTheWait) {
    open();
    // With answers nine seconds late, the cancel button works after one second but no longer after
    // eight, when the request has gone. After 12.5 seconds the way back is still barred, and the
    // battle comes.
    game.lines().setQuality({.delay = 9});
    player.tap("btnFight");
    player.rest(1);
    EXPECT_TRUE(canTap("btnCancel"));
    player.rest(7);
    EXPECT_FALSE(canTap("btnCancel")) << "the attack is spent";
    player.rest(4.5);
    player.pressBack();
    EXPECT_EQ(player.toast(), "");
    EXPECT_TRUE(player.seesWindow("qyLegionDisputeWnd"));
    player.waitFor("the battle", [] { return g_CombatSystem->isFighting(); }, 15);
}

TEST_F(DisputeWnds, AnAttackThatGotLostIsntCalledASearchInVain) {
    open();
    // Read before the tap, since the server takes the attack off although its answer is lost with
    // the line.
    const int attacks = kDispute.of(game.role()).AttackNum;
    player.tap("btnFight");
    game.switches().hangUpNext = true;
    player.waitFor("the request", [this] { return searches() == 1; }, 6);
    player.waitFor("the end", [] { return !Traveller::find("btnCancel"); }, 15);
    EXPECT_EQ(player.toast(), "");
    EXPECT_THAT(player.read("lbAttacks"), testing::EndsWith(std::to_string(attacks - 1)));
}

TEST_F(DisputeWnds, AMatchCountsAfterACancelAndIsFought) {
    open();
    player.tapEach({"btnFight", "btnCancel"});
    // Stands for a search that was already on its way when the player cancelled: the match arrives
    // and is fought all the same.
    ask::WS_LegionDispute_FightStart_Req();
    player.waitForControl("dgCountdown");
    EXPECT_TRUE(player.find("enemy.3/lbName"));
    EXPECT_NE(player.read("lbEnemy"), "?");
    tellBase("AttackNum", 2);
    EXPECT_TRUE(player.find("enemy.3/lbName")) << "news don't disturb the meeting";
    player.pressBack();
    player.rest(8);
    EXPECT_TRUE(g_CombatSystem->isFighting()) << "the attack is spent";
}

TEST_F(DisputeWnds, AMatchDoesNotCountForWhoHasLeft) {
    open();
    // The window is closed before the match is asked for. Opening it again must show an unknown
    // enemy and not take up the old match.
    player.pressBack();
    ask::WS_LegionDispute_FightStart_Req();
    player.rest(1);
    showLegionDisputeWnd();
    player.rest(8);
    EXPECT_FALSE(g_CombatSystem->isFighting());
    EXPECT_EQ(player.read("lbEnemy"), "?");
    EXPECT_TRUE(player.find("lbVersus"));
}

TEST_F(DisputeWnds, AForgedOrMissingRecordStartsNothing) {
    open();
    for (const bool isForged : {true, false}) {
        ask::WS_LegionDispute_FightStart_Req();
        player.waitForControl("dgCountdown");
        // The record is changed during the countdown, before the battle reads it. A wrong Sign is
        // told to the player, a missing BattleInfo ends the meeting without a word.
        if (isForged)
            told().legionDispute_FightStartData.member("BattleInfo").set("Sign", "0");
        else
            told().legionDispute_FightStartData.remove("BattleInfo");
        player.waitForControl("lbVersus", 8);
        EXPECT_EQ(player.toast(), isForged ? "战斗数据校验失败" : "");
        EXPECT_FALSE(g_CombatSystem->isFighting());
        EXPECT_TRUE(canTap("btnFight"));
        // The second round expects no toast, so the one of the first must be gone by then.
        player.rest(4);
    }
}

TEST_F(DisputeWnds, AMatchInMidBattleIsDropped) {
    open();
    ask::WS_LegionDispute_FightStart_Req();
    player.waitForWindow("qyCombatWnd");
    EXPECT_FALSE(player.seesWindow("qyLegionDisputeWnd"));
    told().legionDispute_FightStartData = {};
    ask::WS_LegionDispute_FightStart_Req();
    player.rest(1);
    EXPECT_TRUE(told().legionDispute_FightStartData.isNothing());
}

TEST_F(DisputeWnds, WhoIsExpelledFightsNoMore) {
    open();
    ask::WS_LegionDispute_FightStart_Req();
    player.waitForControl("dgCountdown");
    kLegion.of(game.role()) = {};
    ask::WS_Legion_GetSelfInfo_Req();
    player.rest(8);
    EXPECT_FALSE(player.seesWindow("qyLegionDisputeWnd"));
    EXPECT_FALSE(g_CombatSystem->isFighting());
}

TEST_F(DisputeWnds, WhoMayNotAttackIsToldWhy) {
    open();
    tellBase("AttackNum", 0);
    player.tap("btnFight");
    EXPECT_EQ(player.toast(), "进攻次数不足");
    player.rest(4);
    // 48 hours are 172800 seconds, so 800 are still missing: 13 minutes and 20 seconds. The
    // seconds stay out of the check because they run on.
    g_GameData.store("LegionInfo.JoinTm", serverNow() - 172'000);
    tellBase("AttackNum", 5);
    player.tap("btnFight");
    EXPECT_THAT(player.toast(), StartsWith("加入军团满48小时才能参加诸侯纷争，还需00:13:"));
    EXPECT_FALSE(g_Self->kLegionHandler->hasNotifyDispute());
    g_GameData.store("LegionInfo.JoinTm", 0);
    // Rounding up leaves between two and three seconds, hence one open digit after 00:00:0. Moving
    // the time by three then ends the pause.
    tellBase("AttackNextTm", std::ceil(serverNow()) + 2);
    EXPECT_THAT(player.read("lbClosed"), StartsWith("部队正在休整，00:00:0"));
    player.rest(0.1);
    EXPECT_TRUE(player.find("btnFight")->isGrey());
    passSeconds(3);
    EXPECT_FALSE(player.find("btnFight")->isGrey());
    EXPECT_EQ(player.read("lbClosed"), "");
    EXPECT_TRUE(g_Self->kLegionHandler->hasNotifyDispute());
}

TEST_F(DisputeWnds, TheWindowFollowsThePeriods) {
    open();
    const double now = std::ceil(serverNow());
    // 90000 seconds are 25 hours, one day and one hour.
    tellBase("FightStartTm", now + 90'000);
    EXPECT_EQ(player.read("lbTime"), "距离战斗开始：1天1小时");
    EXPECT_FALSE(player.find("btnFight"));
    tellBase("FightStartTm", now + 3);
    // In UTF-8 the six characters and the wide colon take three bytes each, 21 in all; with 00:
    // that makes 24, so the cut falls between characters.
    EXPECT_EQ(player.read("lbTime").substr(0, 24), "距离战斗开始：00:");
    passSeconds(4);
    EXPECT_TRUE(player.find("btnFight"));

    const std::size_t asked = game.sent(MSG_ID::WS_LegionDispute_GetDetail_Req).size();
    tellBase("FightEndTm", now);
    player.rest(4);
    EXPECT_THAT(game.sent(MSG_ID::WS_LegionDispute_GetDetail_Req), SizeIs(asked + 1));
}

TEST_F(DisputeWnds, TheNewDaysAttacksAreMarkedWithoutALookAtTheWindow) {
    ManualServerClock clock;
    kDispute.of(game.role()).AttackNum = 0;
    open();
    player.pressBack();
    EXPECT_FALSE(g_Self->kLegionHandler->hasNotifyDispute());
    // The day turns while the window is closed; twelve seconds leave the client time to find out
    // by itself.
    clock.now += kSecondsADay;
    player.rest(12);
    EXPECT_TRUE(g_Self->kLegionHandler->hasNotifyDispute());
    g_GameData.BaseInfo.Level = 39;
    EXPECT_FALSE(g_Self->kLegionHandler->hasNotifyDispute()) << "the building sends such a player away";
}

TEST_F(DisputeWnds, EachRankingShowsItsOwnKindOfPlaces) {
    const Value person =
        Value::record({{"PlayerId", g_GameData.BaseInfo.PlayerId}, {"RoleName", "刘备"}, {"HeadId", 2002}});
    // Prestige 70 and Distance 80 differ, so the score shows which one was read. Server 10023
    // appears as S-23, and 16 hours and five seconds as 00:00:05, the time of day eight hours on.
    // The entry carries the player's own ids, so LegionRank and PlayerRank show place 4, while
    // Prestige takes the 0 told below and reads as unranked.
    const auto entry = readAs<DisputeRank>(Value::record({{"Rank", 4},
                                                          {"Prestige", 70},
                                                          {"Distance", 80},
                                                          {"LegionId", g_GameData["LegionInfo"]["LegionId"]},
                                                          {"LegionName", "虎豹骑"},
                                                          {"ServerId", 10023},
                                                          {"PlayerBaseInfo", person},
                                                          {"Tm", 16 * 3600 + 5}}));
    told().updateSelfLegionInfo(Value::record({{"SelfLegionInfo", Value::record({{"Rank", 0}})}}));
    struct Kind {
        ELegionDisputeType type;
        const char *title, *who, *own, *score;
    };
    for (const Kind& kind :
         {Kind{ELegionDisputeType::Prestige, "威望排行", "legion/lbName", "未上榜", "70"},
          {ELegionDisputeType::Distance, "里程排行", "server/lbServer", "", "80"},
          {ELegionDisputeType::LegionRank, "里程排行", "legion/lbServer", "4", "80"},
          {ELegionDisputeType::PlayerRank, "里程排行", "player/lbTime", "4", "80"},
          {ELegionDisputeType::LegionPlayerRank, "军团成员排行", "player/lbName", "", "80"}}) {
        SCOPED_TRACE(kind.who);
        showLegionDisputeRankWnd(kind.type, {entry});
        player.rest(0.3);
        EXPECT_EQ(player.read("lbTitle"), kind.title);
        EXPECT_EQ(player.read("lbRank"), kind.own);
        EXPECT_EQ(player.readRow(0, "dgScore"), kind.score);
        const std::string who = player.readRow(0, kind.who);
        EXPECT_TRUE(who == "虎豹骑" || who == "S-23" || who == "刘备" || who == "00:00:05") << who;
    }
    showLegionDisputeRankWnd(ELegionDisputeType::Prestige, {});
    EXPECT_EQ(player.countRows(), 0);
}

}  // namespace
