/*
 * Follows battles from the server's start answer through the fight and its report to the result
 * window, with a test server that can be made to lose, refuse or alter messages. The client
 * reports a result, repeats it when no proper answer comes, and finally asks the player whether to
 * leave. game.sent() shows what the client has sent, game.role() holds the server's side of the
 * account, and g_GameData holds the client's. Tests compare these two to see that nothing is lost
 * or paid twice. Because g_CombatSystem runs one battle at a time, a loop over kinds has to finish
 * each before the next.
 */
#include "base/text/qyLanguage.h"
#include "base/util/BattleSign.h"
#include "battle/ECombatType.h"
#include "engine/Stage.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/net/MessageHandlers.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "protocol/Frame.h"
#include "protocol/arena/Messages.h"
#include "protocol/campaign/Messages.h"
#include "protocol/chat/Messages.h"
#include "protocol/crossserver/Messages.h"
#include "protocol/expedition/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/login/Messages.h"
#include "protocol/mine/Messages.h"
#include "protocol/trial/Messages.h"
#include "protocol/world/Messages.h"
#include "tests/gamelogic/combat/InBattle.h"

using testing::_, testing::AllOf, testing::ElementsAre, testing::Contains, testing::Each, testing::Eq,
    testing::Gt, testing::HasSubstr, testing::IsEmpty, testing::Not, testing::SizeIs;

namespace {

class CombatSystem : public InBattle {
protected:
    // Holds the reports of the whole test until game.lines().sent is cleared, so loops that count
    // them clear it on each pass.
    std::vector<Value> results() const { return game.sent(MSG_ID::WS_GameLevel_FightResult_Req); }
    static int stars() { return g_Self->kWarPathHandler->getLevelStar(ELevelType::Normal, 1, kSecondLevel); }
    // The client's copy. The server's own is in game.role().game.Wealth.
    static double gold() { return g_GameData.Wealth[ECommonAwardType::Gold]; }

    /// The formation screen still knows the way there.
    static void comeFromTheCampaign() {
        showEmbattleLevel(ELevelType::Normal, 1, kSecondLevel);
        showEmbattleLevel.hide();
    }
    // Speaks for the server without any request before it. The data goes under RetData, so
    // messages that need a RetCode are written by hand instead. The short rest lets the client
    // handle it.
    void answer(MessageId id, const Value& data) {
        game.lines().tell(writeFrame(id, Value::record({{"RetData", data}})));
        player.rest(0.2);
    }
    static Value signedStart() {
        Value record = toValue(longFight());
        // The signature is computed while the record has no Sign yet, so any later change to the
        // record makes it wrong. Gold 1 serves as a mark: gold() equals 1 only if the client has
        // accepted the whole answer.
        record.set("Sign", qyUtil::fightReqAckSign(record));
        return Value::record({{"BattleInfo", record}, {"Wealth", Value::record({{"Gold", 1}})}});
    }
};

TEST_F(CombatSystem, AWonLevelIsReportedOnceAndShownAfterTheCheers) {
    const double goldBefore = gold();
    startLevel();
    fightToTheEnd();
    EXPECT_EQ(engine::Stage::instance().timeScale(), 1);
    // The cheers still play at 1.8 without a window, and the window has to come within 1 more.
    player.rest(1.8);
    EXPECT_EQ(g_Audio.currentMusic(), AudioDefine::BGM_FIGHT_CHEER_WIN);
    EXPECT_FALSE(player.seesWindow("qyBalanceWinWnd"));
    player.waitForWindow("qyBalanceWinWnd", 1);

    ASSERT_THAT(results(), SizeIs(1));
    EXPECT_EQ(stars(), results()[0]["Result"].integer());
    // The stars have been updated by now, but the battle still remembers those from before it,
    // which are 0 for a first win.
    EXPECT_EQ(g_CombatSystem->combatData->getLastLevelStar(), 0);
    EXPECT_GT(gold(), goldBefore);
    player.tap("btnReturn");
    EXPECT_FALSE(g_CombatSystem->isFighting());
    EXPECT_FALSE(player.seesWindow("qyCombatWnd"));
}

TEST_F(CombatSystem, WhatThePlayerSawIsTheBattleOfItsOrders) {
    startLevel();
    player.tap("btnAuto");
    waitForRound(1);
    player.tap("btnMuilt");
    player.tap("btnPause");
    player.tap("btnResume");
    fightToTheEnd();

    // These options are written out by hand and have to match those of a level battle. Without
    // withCombos the unwatched fight would follow other rules than the one on the screen.
    BattleOptions options;
    options.combatType = COMBAT_TYPE_LEVEL;
    options.withCombos = true;
    const qyCombatResult unwatched = Battle::fight(battle().record, options, battle().getOrders());
    const auto damages = [](const qyCombatResult& result) {
        std::vector<double> all;
        for (const auto& row : result.resultInfo[0]) all.push_back(row.damage);
        return all;
    };
    // Without this, two lists that are empty or full of zeros would count as equal.
    EXPECT_THAT(damages(unwatched), Contains(Gt(0)));
    EXPECT_EQ(damages(unwatched), damages(g_CombatSystem->combatResult));
}

TEST_F(CombatSystem, ADefeatIsReportedAndEarnsNothing) {
    for (const HeroEntry& hero : g_GameData.HeroList) {
        HeroEntry weak = hero;
        for (AttributeValue& attribute : weak.HeroAttr) attribute.value = 1;
        // The weak heroes are put on the server's side, since the record that comes with the start
        // answer is what decides the fight. The loop reads the client's list, so it does not
        // change what it walks over.
        game.role().game.HeroList.put(weak);
    }
    startLevel();
    fightToTheEnd();
    player.waitForWindow("qyBalanceLoseWnd");
    // The default of -1 keeps a missing Result from passing as a defeat.
    EXPECT_EQ(results().at(0)["Result"].integer(-1), 0);
    EXPECT_EQ(stars(), 0);
}

TEST_F(CombatSystem, NobodyLeavesADecidedBattleBeforeItsResult) {
    startLevel();
    fightToTheEnd();
    player.pressBack();
    EXPECT_FALSE(player.seesWindow("qyCombatPauseWnd"));
    player.waitForWindow("qyBalanceWinWnd");
}

TEST_F(CombatSystem, QuittingReportsNothingAndLeadsBackToTheChapterAtTheUsualPace) {
    // Going through the formation screen gives the battle a way back, which is why quitting leads
    // to qyWarForceWnd.
    showEmbattleLevel(ELevelType::Normal, 1, kSecondLevel);
    player.tap("btnStart");
    player.tap("btnMuilt");
    waitForRound(1);
    player.tap("btnPause");
    player.tap("btnExit");
    // Longer than the client waits before it repeats a report, so a late one would be noticed too.
    player.rest(10);
    EXPECT_THAT(results(), IsEmpty());
    EXPECT_FALSE(player.seesWindow("qyCombatWnd"));
    EXPECT_FALSE(player.seesWindow("qyCombatPauseWnd"));
    EXPECT_TRUE(player.seesWindow("qyWarForceWnd"));
    EXPECT_EQ(engine::Stage::instance().timeScale(), 1);

    // Quitting must not leave anything behind that keeps the next battle from reaching its result.
    startLevel();
    fightToTheEnd();
    player.waitForWindow("qyBalanceWinWnd");
}

TEST_F(CombatSystem, AResultWithoutAProperAnswerGoesOutAgainAsItWasAndIsPaidOnce) {
    expectWarning("without a grade");
    const std::function<void(TestSwitches&)> mishaps[] = {
        [](TestSwitches& server) { server.dropNext = true; },
        [](TestSwitches& server) { server.hangUpNext = true; },
        [](TestSwitches& server) { server.refuseNext = EErrorCode::IllegalRequest; },
        [](TestSwitches& server) {
            server.replaceNext = writeFrame(MSG_ID::WS_GameLevel_FightResult_Ack,
                                            Value::record({{"RetData", Value::record()}}));
        },
    };
    std::vector<double> earned;
    for (const auto& mishap : mishaps) {
        const double goldBefore = gold();
        game.lines().sent.clear();
        // The mishap is armed only when the report is about to go. Set before the fight, it would
        // strike one of the messages that start the level.
        g_WsMsgHandler->handlers().before[MSG_ID::WS_GameLevel_FightResult_Req] = [&](Value&, const Value&) {
            return mishap(game.switches()), true;
        };
        startLevel();
        fightToTheEnd();
        // After 6.5 there is still one report, and the window has to come within 2 more. The
        // repetition thus falls between 6.5 and 8.5.
        player.rest(6.5);
        EXPECT_THAT(results(), SizeIs(1));
        player.waitForWindow("qyBalanceWinWnd", 2);

        ASSERT_THAT(results(), SizeIs(2));
        // The repetition equals the first report in every field, so the server can recognise it as
        // the same result.
        EXPECT_EQ(results()[0], results()[1]);
        EXPECT_EQ(gold(), game.role().game.Wealth[ECommonAwardType::Gold]);
        earned.push_back(gold() - goldBefore);
        player.tap("btnReturn");
    }
    // Some mishaps lose only the answer, after the server may have paid already. Equal earnings in
    // all four cases show that the repetition does not pay again.
    EXPECT_THAT(earned, Each(AllOf(Gt(0), Eq(earned[0]))));
}

TEST_F(CombatSystem, AfterThreeVainRepetitionsEitherButtonOfTheBoxLeaves) {
    for (const char* button : {"btnYes", "btnNo"}) {
        game.lines().sent.clear();
        startLevel();
        // With its note of the fight gone, the server has nothing to match the report with, and no
        // repetition gets a proper answer.
        game.role().notes.Fight = {};
        fightToTheEnd();
        player.rest(27.5);
        // The box opens between 27.5 and 29, which fits four waits of about 7: one for the report
        // and one for each of three repetitions. While it is open nothing more is sent, so the
        // count stays at 4 through the following 20.
        EXPECT_FALSE(g_MessageBox.isAsking());
        player.waitFor("the box", [] { return g_MessageBox.isAsking(); }, 1.5);
        player.rest(20);
        EXPECT_THAT(results(), SizeIs(4));
        player.tap(button);
        EXPECT_FALSE(g_CombatSystem->isFighting());
    }
}

TEST_F(CombatSystem, AnAnswerThatComesAfterAllTakesTheBoxAway) {
    startLevel();
    game.role().notes.Fight = {};
    fightToTheEnd();
    player.waitFor("the box", [] { return g_MessageBox.isAsking(); });
    // The answer comes while the box is asking. It closes the box without a tap and leads to the
    // result as if it had been on time.
    answer(MSG_ID::WS_GameLevel_FightResult_Ack, Value::record({{"Result", 2}}));
    EXPECT_FALSE(g_MessageBox.isAsking());
    player.waitForWindow("qyBalanceWinWnd", 1);
}

TEST_F(CombatSystem, WhoWaitsForTheLineGetsTheResultHoweverLongItWasAway) {
    startLevel();
    // The line is marked as down before it is cut, because otherwise the client would be connected
    // again at once.
    game.lines().isDown = true;
    game.lines().cut();
    fightToTheEnd();
    player.waitFor("the box", [] { return g_MessageBox.isAsking(); }, 40);
    player.rest(60);
    game.lines().isDown = false;
    // Nobody touches the box: the connection alone brings the report through and closes it.
    player.waitForWindow("qyBalanceWinWnd", 10);
    EXPECT_FALSE(g_MessageBox.isAsking());
    EXPECT_GT(stars(), 0);
}

TEST_F(CombatSystem, TheFightGoesOnWhileTheConnectionIsMended) {
    startLevel();
    waitForRound(1);
    const Battle* fought = &battle();
    game.lines().cut();
    player.rest(1);
    // The first login is the one from the beginning of the test and the second comes from the
    // reconnection.
    ASSERT_THAT(game.sent(MSG_ID::WS_Login_Game_Req), SizeIs(2));
    // Compares addresses, so a new battle built from the same record would not pass.
    ASSERT_EQ(g_CombatSystem->battle(), fought);
    fightToTheEnd();
    player.waitForWindow("qyBalanceWinWnd");
    EXPECT_GT(stars(), 0);
}

TEST_F(CombatSystem, APlayerWhoIsSentAwayLeavesNoBattleBehind) {
    startLevel();
    player.tap("btnMuilt");
    waitForRound(1);
    game.lines().tell(
        writeFrame(MSG_ID::WS_Login_Game_Ack, Value::record({{"RetCode", EErrorCode::UserKicked}})));
    // g_CombatSystem is gone after this, so nothing below may go through it. The pace was raised
    // by btnMuilt and has to be back at 1 although no battle ended in the usual way.
    player.rest(1);
    EXPECT_FALSE(isInGameScene());
    EXPECT_EQ(g_CombatSystem, nullptr);
    EXPECT_EQ(engine::Stage::instance().timeScale(), 1);
}

TEST_F(CombatSystem, QuittingLeadsBackToWhereTheBattleBeganAndNotToAnEarlierOnes) {
    // Leaves a way back to the campaign behind. The later battle has to replace it, or quitting
    // would open the campaign's window.
    comeFromTheCampaign();
    start(&qyCombatSystem::startLegionWarBossBattle, longFight());
    g_CombatSystem->quit();
    player.rest(0.2);
    EXPECT_THAT(game.sent(MSG_ID::WS_LegionWar_GetPointDetail_Req), SizeIs(1));
    EXPECT_FALSE(player.seesWindow("qyWarForceWnd"));
}

TEST_F(CombatSystem, AChangedMineEndsTheBattle) {
    comeFromTheCampaign();
    start(&qyCombatSystem::startMineCrossBattle, longFight());
    // The code stands beside RetData and not inside it, which is why answer() cannot be used here.
    game.lines().tell(writeFrame(MSG_ID::WS_MineWar_FightResult_Ack,
                                 Value::record({{"RetCode", EErrorCode::MineWarPointDataChanged}})));
    player.rest(0.2);
    EXPECT_FALSE(g_CombatSystem->isFighting());
    EXPECT_TRUE(player.seesWindow("qyMineCrossSceneWnd"));
    EXPECT_FALSE(player.seesWindow("qyWarForceWnd"));
}

TEST_F(CombatSystem, AStartAnswerWithoutTheServersSignatureChangesNothing) {
    Value stronger = signedStart(), withoutRecord = signedStart(), withoutSides = signedStart();
    // The players' side is exchanged after signing, so the signature no longer fits.
    stronger.member("BattleInfo").set("SelfFormation", toValue(teams("2001", "1").SelfFormation));
    withoutRecord.remove("BattleInfo");
    // Here the signature is right, but for a record without any sides. A matching signature alone
    // is therefore not enough to begin a battle.
    withoutSides.set("BattleInfo", Value::record({{"Sign", qyUtil::fightReqAckSign(Value::record())}}));
    for (const Value& forged : {stronger, withoutRecord, withoutSides}) {
        answer(MSG_ID::WS_GameLevel_FightStart_Ack, forged);
        EXPECT_FALSE(g_CombatSystem->isFighting());
        EXPECT_NE(gold(), 1);
        EXPECT_EQ(player.toast(), getStringTable(10043));
        // Lets the toast disappear, so that the next pass reads its own.
        player.rest(4);
    }
    // The same answer unchanged is accepted, so the refusals above were due to the changes.
    answer(MSG_ID::WS_GameLevel_FightStart_Ack, signedStart());
    EXPECT_TRUE(g_CombatSystem->isFighting());
    EXPECT_EQ(gold(), 1);
}

TEST_F(CombatSystem, AStartAnswerInMidBattleIsDroppedSilently) {
    startLevel();
    answer(MSG_ID::WS_GameLevel_FightStart_Ack, signedStart());
    EXPECT_EQ(g_CombatSystem->combatData->getLevelId(), kSecondLevel);
    // Not even the Wealth of the answer is taken over, although its signature is valid.
    EXPECT_NE(gold(), 1);
    EXPECT_EQ(player.toast(), "");
}

TEST_F(CombatSystem, EveryKindStartsFromASignedRecordAloneAndIsSettledByItsAnswer) {
    allowWarnings("invalid a");  // of an arena that these answers don't tell about
    // These wait for a window to begin them.
    constexpr ECombatType kBegunLater[] = {COMBAT_TYPE_LEGIONBATTLE, COMBAT_TYPE_LEGIONDISPUTE,
                                           COMBAT_TYPE_CSMATCH, COMBAT_TYPE_CSDANRACE};
    allowWarnings("invalid trialInfo");
    Value forged = signedStart();
    forged.member("BattleInfo").set("Sign", "0");
    for (const CombatKind* const* known : CombatKinds::all()) {
        const CombatKind& kind = **known;
        if (kind.startRequest == MessageId::None || std::ranges::count(kBegunLater, kind.type)) continue;
        SCOPED_TRACE(messageName(kind.startRequest));
        // signedStart() is the same for all kinds and does not say which one is meant. Kinds that
        // share a start message are told apart by what was asked last, so the request is made with
        // the argument that fits this kind.
        ask::WS_Common_FightStart_Req(1, kind.type == COMBAT_TYPE_ARENACOMMONWOR);
        ask::WS_CrossServer_CommonFightStart_Req(1, 1, kind.type == COMBAT_TYPE_CSCOMMON ? 1 : 2);
        answer(answerOf(kind.startRequest), forged);
        EXPECT_FALSE(g_CombatSystem->isFighting());
        EXPECT_EQ(player.toast(), getStringTable(10043));
        answer(answerOf(kind.startRequest), signedStart());
        ASSERT_TRUE(g_CombatSystem->isFighting());
        // Compares addresses: the battle has to use the very entry from CombatKinds::all(), not
        // merely one of the same type.
        EXPECT_EQ(&g_CombatSystem->combatData->kind, &kind);

        answer(answerOf(kind.resultRequest), Value::record({{"Result", EBattleResult::Win1}}));
        EXPECT_EQ(g_CombatSystem->combatData->result, EBattleResult::Win1);
        // A start answer during a battle is dropped, so the next kind could not begin without
        // this.
        g_CombatSystem->finish();
    }
}

TEST_F(CombatSystem, TheLegionsWarKeepsItsLatestSignedRecordForTheBattlefield) {
    const qyLegionWarHandler& war = *g_Self->kLegionWarHandler;
    answer(MSG_ID::WS_LegionWar_FightStart_Ack, signedStart());
    // An answer without a signed record must neither be kept nor push out the record that is
    // there.
    answer(MSG_ID::WS_LegionWar_BossFightStart_Ack, Value::record({{"BossId", 1}}));
    EXPECT_TRUE(war.warFightStartAckData.has("BattleInfo"));
    answer(MSG_ID::WS_LegionWar_BossFightStart_Ack, signedStart());
    EXPECT_TRUE(war.warFightBossStartAckData.has("BattleInfo"));
    // Only the latest record is kept: the boss's replaces the other one instead of standing beside
    // it.
    EXPECT_TRUE(war.warFightStartAckData.isNothing());
    EXPECT_FALSE(g_CombatSystem->isFighting());
}

TEST_F(CombatSystem, TheSecondAnswerToAReportLeavesNoStatisticsForTheNextBattle) {
    allowWarnings("invalid a");
    const auto answerAgain = [this] {
        answer(MSG_ID::WS_Arena_FightResult_Ack,
               Value::record({{"Result", 0}, {"ResultInfo", "the arena's"}}));
        return g_GameData["balanceData"].text();
    };
    start(&qyCombatSystem::startArenaBattle, teams("2001:1", "1:90"));
    fightToTheEnd();
    // The first answer arrives while the arena battle is still there and is kept. After btnReturn,
    // and again during a level battle, the same message must leave balanceData empty.
    EXPECT_EQ(answerAgain(), "the arena's");
    player.waitForWindow("qyBalanceLoseWnd", 4);
    player.tap("btnReturn");
    EXPECT_EQ(answerAgain(), "");
    start(&qyCombatSystem::startLevelBattle, longFight());
    EXPECT_EQ(answerAgain(), "");
}

TEST_F(CombatSystem, AnArenaDefeatShowsTheCoinsThatItEarned) {
    start(&qyCombatSystem::startArenaBattle, teams("2001:1", "1:90"));
    fightToTheEnd();
    // The answer carries the new total and not the gain, so the window has to work out the
    // difference: coins + 20 less coins is 20. The old total is therefore read before the answer
    // comes.
    const double coins = g_GameData.Wealth[ECommonAwardType::Arena];
    allowWarnings("invalid a");
    answer(MSG_ID::WS_Arena_FightResult_Ack,
           Value::record({{"Result", 0}, {"Wealth", Value::record({{"Arena", coins + 20}})}}));
    player.waitForWindow("qyBalanceLoseWnd", 4);
    EXPECT_EQ(g_CombatSystem->combatData->awardRank, 20);
}

TEST_F(CombatSystem, EveryKindReportsAllTheFieldsThatItsRequestHas) {
    // The numbers from 51 to 56 all differ, so a value in a report tells which source it was taken
    // from.
    const Value opponent = Value::record({{"PlayerId", 51}, {"ServerId", 52}});
    Value ready = Value::record({{"PlayerBaseInfo", opponent},
                                 {"SelfInfo", Value::record({{"FightCount", 53}})},
                                 {"PlayerAchieveInfo", Value::record({{"LadderRank", 54}})},
                                 {"TeamList", Value::list({55})}});
    for (const char* field : {"ForceId", "LevelId", "LevelType", "TrialType", "Level", "BossId", "ActId",
                              "NodeId", "PointId", "PlayerId", "Index", "ServerId", "SeqId"})
        ready.set(field, 1);
    ask::WS_GameLevel_FightStart_Req(9, 9, 9, Value::list());
    ask::WS_Bgz_FightStart_Req(1);
    ask::WS_FriendsBoss_FightStart_Req(1, 1);
    ask::WS_LegionBoss_StartFight_Req(1);
    ask::WS_WorldSpe_HCFightStart_Req(1);
    BattleInfo record = teams("2001:90", "1:1");
    record.MaxRound = 2;
    // One hit point for the enemy and two rounds at most keep each of the many fights short.
    record.EnemyFormation[0].HeroList[0].HeroAttr = {{EAttrType::HP, EAttrAdditionType::Fixed, 1}};
    record.EnemyBaseInfo.emplace_back().PlayerId = 56;

    for (const CombatKind* const* kind : CombatKinds::all()) {
        const MessageId request = (*kind)->resultRequest;
        if (request == MessageId::None) continue;
        ready.set("BattleInfo", toValue(record));
        g_CombatSystem->start(**kind, ready);
        fightToTheEnd();
        // Several kinds may report by the same request, so the latest one is taken.
        const Value report = game.sent(request).back();
        const RequestInfo& catalogue = requestInfo(request);
        for (const auto& fields : {catalogue.arguments, catalogue.added}) {
            for (const std::string_view field : fields) {
                // Checks both ways: a field has to be in the report unless staysHere() names it,
                // and then it must be absent.
                EXPECT_EQ(report.has(field), !staysHere(field)) << messageName(request) << ' ' << field;
            }
        }
        EXPECT_TRUE(report.has("Sign"));
    }

    const Value ladder = game.sent(MSG_ID::WS_CrossServer_LadderFightResult_Req).back();
    EXPECT_EQ(ladder["PlayerRank"].integer(), 54);
    EXPECT_EQ(ladder["PlayerId"].integer(), 51);
    // The ladder takes the opponent from PlayerBaseInfo of the start answer, 51, but the arena
    // takes it from EnemyBaseInfo of the record, 56.
    const Value arena = game.sent(MSG_ID::WS_Arena_FightResult_Req).back();
    EXPECT_EQ(arena["PlayerId"].integer(), 56);
    EXPECT_EQ(arena["RandomSeed"].integer(), 7);
    const auto row = [&](int side) { return readAs<std::vector<double>>(arena["ResultInfo"][side][0]); };
    // The first row of each side, beginning with the hero's TemplateId. Columns marked with _
    // depend on the course of the fight and are left open.
    EXPECT_THAT(row(0), ElementsAre(2001, Gt(0), _, _, 1, 1, 0));
    EXPECT_THAT(row(1), ElementsAre(1, _, 0, Gt(0), 1, 0, 1));
    EXPECT_EQ(game.sent(MSG_ID::WS_Trial_FightResult_Req).back()["HpPercent"].integer(), 100);
}

TEST_F(CombatSystem, ABigBossGoesOnFromWhereTheServerLastSawIt) {
    const auto boss = [](Start kind, const Value& ready = {}) -> const qyHero& {
        start(kind, longFight(), ready);
        // The hero belongs to the battle just started, so the result has to be used before the
        // next call.
        return *g_CombatSystem->getBossHero();
    };
    EXPECT_EQ(boss(&qyCombatSystem::startWorldBossBattle).getHpPercent(), 100) << "nobody has told";

    // Each source gets a percentage of its own, from 10 to 50, so a kind that reads another's
    // source is noticed. LeftHp of the legion's boss is a percentage as well, despite its name.
    g_Self->kWorldHandler->worldBossInfo = {.HpPercent = 10};
    g_Self->kLegionHandler->legionDetail = LegionDetail{.BossInfoList = {{.LeftHp = 20}}};
    g_Self->kGmActivityHandler->timeForceInfo.LeftHpPercent = 30;
    g_Self->kFriendHandler->curBossInfo = {.BossDegree = 1, .HpPercent = 40};
    Value atPoint;
    atPoint.member("LegionWarPointDetail").member("BossInfo").set("HpPercent", 50);
    EXPECT_EQ(boss(&qyCombatSystem::startWorldBossBattle).getHpPercent(), 10);
    EXPECT_EQ(boss(&qyCombatSystem::startLegionBossBattle).getHpPercent(), 20);
    EXPECT_EQ(boss(&qyCombatSystem::startTimeForceBattle).getHpPercent(), 30);
    // 40 percent of 40 * 1e9 points, that is 16,000,000,000.
    EXPECT_EQ(boss(&qyCombatSystem::startFriendBossBattle).curHp, 40 * 1e9 * 0.4);
    EXPECT_EQ(boss(&qyCombatSystem::startLegionWarBossBattle, atPoint).getHpPercent(), 50);
}

TEST_F(CombatSystem, ALocalTestEndsByItself) {
    game.lines().sent.clear();
    g_CombatSystem->playCombatTest();
    ASSERT_TRUE(player.seesWindow("qyCombatWnd"));
    g_CombatSystem->setFastResulting(true);
    player.waitFor("its end", [] { return !g_CombatSystem->isFighting(); }, 120);
    // Searches the raw lines for the common part of the names, so a report of whatever kind would
    // be found.
    EXPECT_THAT(game.lines().sent, Each(Not(HasSubstr("FightResult"))));
}

TEST_F(CombatSystem, ALegionsFightKeepsItsPointAlive) {
    start(&qyCombatSystem::startLegionWarBattle, longFight(), Value::record({{"PlayerId", 77}}));
    waitForRound(1);
    player.rest(10);
    const auto beats = game.sent(MSG_ID::WS_LegionWar_FightingHeartBeat_Req);
    ASSERT_THAT(beats, SizeIs(3));
    // PlayerId comes from the start data, and BossId is 0 because no boss is fought here.
    EXPECT_EQ(beats[0], Value::record({{"PlayerId", 77}, {"BossId", 0}}));
}

TEST_F(CombatSystem, OnlyTheStrongerSideSkipsAndItsResultShowsAtOnce) {
    start(&qyCombatSystem::startLevelBattle, teams("2001", "1,1"));
    waitForRound(1);
    g_CombatSystem->skip();
    EXPECT_EQ(player.toast(), getStringTable(11712));

    start(&qyCombatSystem::startLevelBattle, longFight());
    waitForRound(1);
    g_CombatSystem->skip();
    fightToTheEnd();
    answer(MSG_ID::WS_GameLevel_FightResult_Ack, Value::record({{"Result", 3}}));
    // An ordinary win shows its window only after the cheers, more than 1.8 after the end. A
    // skipped battle has to show it within 0.5 of the answer.
    player.waitForWindow("qyBalanceWinWnd", 0.5);
}

}  // namespace
