#include "base/data/Json.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "protocol/Frame.h"
#include "protocol/combat/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/login/Messages.h"
#include "testbed/Road.h"
#include "tests/gamelogic/GrownPlayer.h"
#include "tests/gamelogic/InGame.h"

namespace {

using engine::Lifecycle;
using testing::EndsWith;
using testing::IsEmpty;
using testing::SizeIs;

class Session : public InGame {
protected:
    void hear(MessageId id, std::string_view body) {
        game.lines().tell(writeFrame(id, *readJson(body)));
        player.rest(0.2);
    }
    void refuse(EErrorCode code) {
        constexpr Vec2 kBeside{20, 20};
        player.tapAt(kBeside);  // what the client asks by itself is refused in silence
        game.switches().refuseNext = code;
        ask::WS_Common_GetGameEnv_Req();
        player.rest(0.2);
    }
    static double gold() { return g_GameData.Wealth[ECommonAwardType::Gold]; }
};

TEST_F(Session, BeginsWithThePlayerAsTheServerKnowsThem) {
    EXPECT_EQ(g_Self->getName(), game.role().game.BaseInfo.RoleName);
    EXPECT_EQ(g_Self->kFormation->getWorkingHeroCount(), 5);
    EXPECT_THAT(game.sent(MSG_ID::WS_Login_GameComplete_Req), SizeIs(1));
}

TEST_F(Session, GoesOnAtTheNextStartWithoutAQuestion) {
    const auto playerId = g_Self->getPlayerId();
    game.restartClient();
    player.waitForWindow("qyServerNoticeWnd");
    travel(player, {"loading", "city"});
    EXPECT_EQ(g_Self->getPlayerId(), playerId);
}

/// Over a real line, which limits what it takes. Who never melts anything gets there in some years.
TEST(SessionOfYears, BeginsWhateverSomebodyOwns) {
    constexpr std::size_t kPieces = 20'000;
    LocalGame game{LocalGame::Over::Sockets};
    game.switches().prepareRole = [](Role& role) {
        growUp(role, 45);
        EquipEntry piece = *role.game.BagEquipList.begin();
        for (int id = role.notes.LastEquipId; role.game.BagEquipList.size() < kPieces; ++id) {
            piece.EquipId = id;
            role.game.BagEquipList.put(piece);
        }
        role.notes.LastEquipId += kPieces;
    };
    game.enterGame();
    EXPECT_EQ(g_GameData.BagEquipList.size(), kPieces);
}

TEST_F(Session, TellsOfRefusalsAndOffersWhatIsLacking) {
    expectWarning("id = 77");
    refuse(static_cast<EErrorCode>(77));
    EXPECT_EQ(player.toast(), "77[77]");
    EXPECT_FALSE(g_MessageBox.isAsking());

    refuse(EErrorCode::NotEnoughGold);
    EXPECT_EQ(player.toast(), getErrorCodeMap(4103) + "[4103]");
    EXPECT_TRUE(g_MessageBox.isAsking());

    refuse(EErrorCode::MineWarPointDataChanged);
    EXPECT_EQ(player.toast(), getStringTable(10065));
    EXPECT_EQ(g_Login->lastErrorCode, 4103);
}

TEST_F(Session, AsksAgainForWhatTheServerNamesButOnlyToRead) {
    game.role().earn(ECommonAwardType::Gold, 5);
    const double before = gold();
    game.lines().tell(
        writeFrame(MSG_ID::WS_SyncData_Ntf, *readJson(R"({"SyncId": "WS_SyncData_UpgradeInfo_Req"})")));
    player.rest(Traveller::kFrame);
    EXPECT_FALSE(g_WsMsgHandler->circle.isShown());
    player.rest(0.1);
    EXPECT_EQ(gold(), before + 5);

    hear(MSG_ID::WS_Hero_Upgrade_Ack, R"({"RetCode": 4001, "SyncId": "WS_SyncData_GameInfo_Req"})");
    EXPECT_THAT(game.sent(MSG_ID::WS_SyncData_GameInfo_Req), SizeIs(1));
    hear(MSG_ID::WS_SyncData_Ntf, R"({"SyncId": "WS_Login_Out_Req"})");
    EXPECT_THAT(game.sent(MSG_ID::WS_Login_Out_Req), IsEmpty());
}

TEST_F(Session, AskingAgainOpensNoWindowThatThePlayerOnceAskedFor) {
    game.role().game.BaseInfo.Level = 20;
    ask::WS_LegionWar_MapInfo_Req(true);
    player.waitForWindow("qyLegionWarForceWnd");
    g_MainScene->wnd("qyLegionWarForceWnd")->requestClose(CloseReason::Event);
    hear(MSG_ID::WS_SyncData_Ntf, R"({"SyncId": "WS_LegionWar_MapInfo_Req"})");
    EXPECT_THAT(game.sent(MSG_ID::WS_LegionWar_MapInfo_Req), SizeIs(2));
    player.rest(5);
    hear(MSG_ID::WS_LegionWar_MapInfo_Ack, R"({"RetData": {"PointBaseList": [{"PointId": 2}]}})");
    EXPECT_THAT(g_Self->kLegionWarHandler->LegionWarMapInfo.PointBaseList, SizeIs(1));
    EXPECT_FALSE(player.seesWindow("qyLegionWarForceWnd"));
    EXPECT_EQ(player.toast(), "");
}

TEST_F(Session, ANewDayLeavesTheProgressOfWhichItDoesntTell) {
    hear(MSG_ID::WS_SyncData_GameInfo_Ack, R"({"RetData": {"TrialInfo": {"Day": 2}}})");
    EXPECT_EQ(g_GameData["TrialInfo"]["Day"].integer(), 2);
    EXPECT_EQ(g_GameData["BgzInfo"]["CurLevel"].integer(), 1);
}

TEST_F(Session, ANewDayTellsWhateverTheFeaturesTellAtLoginButNoPossessions) {
    const auto owned = std::ranges::distance(g_GameData.HeroList);
    hear(MSG_ID::WS_SyncData_GameInfo_Ack,
         R"({"RetData": {"AnyFeature": {"Left": 3}, "AnyCount": 7, "VipInfo": 0, "HeroList": []}})");
    EXPECT_EQ(g_GameData["AnyFeature"]["Left"].integer(), 3);
    EXPECT_EQ(g_GameData["AnyCount"].integer(), 7);
    EXPECT_TRUE(g_GameData["VipInfo"].isRecord());
    EXPECT_EQ(std::ranges::distance(g_GameData.HeroList), owned);
}

TEST_F(Session, WhatFeaturesTellOnlyOnceInTheGameIsKeptWhateverItsName) {
    hear(MSG_ID::WS_Login_GameComplete_Ack, R"({"RetData": {"AnyFeature": {"Left": 3}}})");
    EXPECT_EQ(g_GameData["AnyFeature"]["Left"].integer(), 3);
}

TEST_F(Session, KeepsTheCommentsOverABattle) {
    const Value comment = Value::record({{"SMsg", "666"}});
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    ask::WS_Barrage_Send_Req(comment);
    hear(MSG_ID::WS_Barrage_Pull_Ack, R"({"RetData": {"BarrageList": [{"SMsg": "777"}]}})");
    EXPECT_EQ(g_GameData["lastBarrage"], comment);
    EXPECT_EQ(g_GameData["BarrageList"][0]["SMsg"].text(), "777");
}

TEST_F(Session, WindowsRestInTheBackgroundAndForASecondAfterIt) {
    struct Counting : qyBaseWnd {
        Counting() : qyBaseWnd("common/pop_tip") {}
        void onFrame(double) override { ++frames; }
        int frames = 0;
    };
    const auto window = createWnd<Counting>();
    window->show();
    game.client().onLifecycle(Lifecycle::EnteredBackground);
    player.rest(1);
    game.client().onLifecycle(Lifecycle::EnteredForeground);
    player.rest(0.9);
    EXPECT_EQ(window->frames, 0);
    player.rest(0.3);
    EXPECT_GT(window->frames, 0);
}

TEST_F(Session, TakesOverTheServersHeroesWhenToldTo) {
    const auto heroes = [] { return std::ranges::distance(g_GameData.HeroList); };
    const auto owned = heroes();
    ASSERT_GT(owned, 0);
    hear(MSG_ID::WS_SyncData_HeroList_Ack, R"({"RetData": {}})");
    EXPECT_EQ(heroes(), owned) << "an answer without a list";

    g_GameData.store("HeroList", Value::list());
    ASSERT_EQ(heroes(), 0);
    hear(MSG_ID::WS_SyncData_Ntf, R"({"SyncId": "WS_SyncData_HeroList_Req"})");
    EXPECT_EQ(heroes(), owned);
}

TEST_F(Session, FollowsTheFightValueWhenAHeroGrows) {
    const double before = g_Self->getFightValue();
    ask::WS_Hero_Upgrade_Req(2001, 2020301, 10);
    player.rest(0.5);
    EXPECT_GT(g_Self->getFightValue(), before);
    EXPECT_EQ(g_Self->getFightValue(), game.role().game.Formation.FV);
}

TEST_F(Session, KeepsItsClockTwoSecondsBehindTheHeartBeat) {
    hear(MSG_ID::WS_Common_HeartBeat_Ack, R"({"RetData": {"GameEnvInfo": {"ServTime": 5000}}})");
    EXPECT_NEAR(serverNow(), 4998, 0.3);
    const double before = gold(), now = serverNow();
    hear(MSG_ID::WS_Common_HeartBeat_Ack, R"({"RetData": {}})");
    hear(MSG_ID::WS_Common_HeartBeat_Ack, R"({"RetData": {"GameEnvInfo": {"ServTime": 5001}}})");
    EXPECT_NEAR(serverNow(), now, 0.5) << "4999 begins only with the next second";
    EXPECT_EQ(gold(), before);
}

TEST_F(Session, EndsWhenAnotherDeviceTakesOverAndCanBeginAgain) {
    refuse(EErrorCode::UserKicked);
    EXPECT_EQ(g_GameStateMachine->getCurrStateId(), GameState_Login);
    EXPECT_FALSE(g_Self);
    EXPECT_EQ(gold(), 0);
    // What is still on its way finds nobody.
    hear(MSG_ID::WS_Common_HeartBeat_Ack, R"({"RetData": {"Wealth": {"Gold": 1}}})");
    player.rest(1);
    EXPECT_EQ(player.toast(), "您的账号在其他设备登录");

    travel(player, {"loading", "city"});
    EXPECT_GT(gold(), 0);
}

TEST_F(Session, AWrongTicketIsToldOnTheLoginScreen) {
    refuse(EErrorCode::LoginTicketWrong);
    EXPECT_EQ(g_GameStateMachine->getCurrStateId(), GameState_Login);
    EXPECT_THAT(player.toast(), testing::HasSubstr("[4027]"));
}

TEST_F(Session, EndsOnceWhenThePlayerSignsOutOfTheChannel) {
    g_GlobalUtil->setLoginState(false);
    player.rest(1);
    EXPECT_FALSE(isInGameScene());
    EXPECT_THAT(game.sent(MSG_ID::WS_Login_Out_Req), SizeIs(1));
}

TEST_F(Session, EndsWithTheSignInThoughTheServerRefuses) {
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    g_GlobalUtil->setLoginState(false);
    player.rest(1);
    EXPECT_FALSE(isInGameScene());
}

TEST_F(Session, CatchesUpWithWhatItMissedWhileTheNetworkWasAway) {
    game.lines().isDown = true;
    game.lines().cut();
    game.role().earn(ECommonAwardType::Gold, 5);
    game.role().game.Formation.Layout[1] = 0;
    const double before = gold();
    player.waitForWindow("qyWsConnectWait");
    player.rest(60);

    game.lines().isDown = false;
    player.waitFor("the city", [] { return g_MainScene->isOnlyMainVisible(); }, 6);
    EXPECT_EQ(gold(), before + 5);
    EXPECT_EQ(g_Self->kFormation->getWorkingHeroCount(), 4);
}

TEST_F(Session, NoticesALineThatHasDiedSilentlyAndLetsThePlayerLeave) {
    game.lines().isDown = true;
    player.waitForWindow("qyWsConnectWait", 40);
    player.tap("btnLeave");
    player.waitForWindow("qyLoginWnd");
}

TEST_F(Session, ConnectsAgainAfterTheBackground) {
    game.client().onLifecycle(Lifecycle::EnteredBackground);
    game.lines().cut();
    player.rest(100);
    EXPECT_THAT(game.sent(MSG_ID::WS_Login_Game_Req), SizeIs(1));

    game.client().onLifecycle(Lifecycle::EnteredForeground);
    EXPECT_TRUE(player.seesWindow("qyWsConnectWait"));
    player.rest(2);
    EXPECT_TRUE(g_WsMsgHandler->isSignedIn());
    EXPECT_TRUE(g_MainScene->isOnlyMainVisible());
}

TEST_F(Session, IsNotBegunByAnAnswerWithoutAPlayer) {
    expectWarning("tells of no player");
    refuse(EErrorCode::NotLoginGame);
    EXPECT_THAT(player.toast(), EndsWith("[4021]"));
    player.rest(1);
    game.switches().replaceNext = writeFrame(MSG_ID::WS_Login_Game_Ack, *readJson(R"({"RetData": 5})"));
    player.tap("btnLogin");
    player.rest(0.5);
    EXPECT_FALSE(isInGameScene());
    EXPECT_EQ(player.toast(), getStringTable(10030));
}

}  // namespace
