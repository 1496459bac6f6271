/*
 * Plays the battlefield of a war point and the windows around it: attack, way home, result and
 * ranking. SetUp waits until the client knows of the fighting and holds its own war info. Some
 * tests feed made-up values to the handler through open or tellSelf; others put the player among
 * enemies at the server with standAmongEnemies and then ask for the point, which opens the field.
 * From there they follow a fight into battle and back, or end the stay by defeat, a fallen point
 * or a decided war.
 */
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/legionwar/Openers.h"
#include "localserver/legionwar/WarFighters.h"
#include "protocol/legionwar/Messages.h"
#include "testbed/legionwar/WarClock.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;

constexpr int kRed = kRedForce, kBlue = kBlueForce;
constexpr int kFortress = 1102;

/// The veteran, while the legions fight.
class WarField : public AsVeteran {
protected:
    void SetUp() override {
        AsVeteran::SetUp();
        clock.emplace(ELegionWarState::Fighting);
        player.waitFor("the fighting", [] { return war().getState() == ELegionWarState::Fighting; });
        ask::WS_LegionWar_GetDetail_Req();
        // tellSelf writes through this optional, so it must hold a value before a test begins.
        player.waitFor("the war", [] { return war().LegionWarDetail.LegionWarSelfInfo.has_value(); });
    }

    static qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }
    static void tellSelf(const Value::Record& changed) {
        // Changes the client's own copy without a request or an event. Fields that aren't named
        // keep what earlier calls gave them, and the test of the point's window builds on that.
        readInto(*war().LegionWarDetail.LegionWarSelfInfo, Value(changed));
    }

    static Value fighter(int id, int force) {
        return Value::record({{"PlayerId", id},
                              {"ForceId", force},
                              {"RoleName", fmt::format("兵{}", id)},
                              {"Level", 30},
                              {"HeadId", 2001}});
    }
    static Value self(int force) {
        return fighter(0, force).set("PlayerId", g_Self->getPlayerId()).set("RoleName", "自己");
    }
    static Value ids(int from, int count) {
        Value list = Value::list();
        for (int id = from; id < from + count; ++id) list.push(id);
        return list;
    }
    void open(const Value& players, Value detail = Value::record()) {
        detail.set("PointPlayerList", players);
        war().updateLegionWarPointDetail(detail);
        showLegionWarBattleFieldWnd();
        player.rest(0.3);
    }
    LegionWar::Point& standAmongEnemies() {
        Role& role = game.role();
        LegionWar& atServer = kLegionWar.of(role);
        const auto hasEnemies = [&](const LegionWar::Point& point) {
            return std::ranges::any_of(fightersAt(role, point.PointId), [&](const WarFighter& fighter) {
                return fighter.ForceId != atServer.ForceId;
            });
        };
        // Takes the first point where someone of another force stands; there has to be one, as the
        // result is dereferenced at once. The change is made at the server, so a test asks for the
        // point afterwards. The reference returned lets it change the owner later.
        LegionWar::Point& point = *std::ranges::find_if(atServer.Points, hasEnemies);
        atServer.Self.ToPoint = point.PointId;
        return point;
    }
    /// The figures of a half, by name.
    static std::vector<std::string> seen(std::string_view half) {
        std::vector<std::string> names;
        for (int number = 1; number <= 20; ++number) {
            const Node* figure = Traveller::find(fmt::format("{}.{}", half, number));
            if (figure) names.push_back(figure->find<Label>("lbName")->text());
        }
        return names;
    }

    std::optional<WarClock> clock;
};

TEST_F(WarField, HoweverManyAreThereEachHalfHoldsTwentyAndThePlayer) {
    Value players = Value::list();
    // 1 to 40 are red and 41 to 60 blue; with the player, red has 41 for 20 places.
    for (int id = 1; id <= 60; ++id) players.push(fighter(id, id <= 40 ? kRed : kBlue));
    players.push(self(kRed));
    Value duels = Value::list();
    // Duel 1 is 1 against 41, duel 6 is 6 against 46. Five pairs are shown as duels at the front,
    // the player comes next at index 5, and 6 falls in behind.
    for (int id = 1; id <= 6; ++id) duels.push(Value::record({{"AttackId", id}, {"DefendId", 40 + id}}));
    const Value boss =
        Value::record({{"BossState", ELegionWarBossState::Coming}, {"BossId", 901}, {"HpPercent", 40}});
    open(players, Value::record({{"FightingList", duels}}));
    auto red = seen("red");
    EXPECT_THAT(red, SizeIs(20));
    EXPECT_EQ(red[0], "兵1");
    EXPECT_EQ(red[5], "自己") << "after five duels";
    EXPECT_EQ(red[6], "兵6") << "the sixth duel isn't shown as one";
    EXPECT_THAT(seen("blue"), SizeIs(20));

    // All sixty fight the boss and the player doesn't. The player still gets the last of the
    // twenty places, index 19, though there are 40 other reds.
    open(players, Value::record({{"BossInfo", boss}, {"BossFightingList", ids(1, 60)}}));
    red = seen("red");
    EXPECT_THAT(red, SizeIs(20));
    EXPECT_EQ(red[19], "自己");
    EXPECT_EQ(player.read("barHp/lbHp"), "40%");
    EXPECT_EQ(static_cast<Progress*>(Traveller::find("hold/barRed"))->percent(), 0)
        << "nobody holds the place, whatever the boss has left";
    open(Value::list());
    EXPECT_THAT(seen("red"), SizeIs(0));
}

TEST_F(WarField, AnAttackTakesAnAttemptAndABreath) {
    // An empty field greys the button but doesn't deaden it: a tap tells what is missing. Attempts
    // are looked at before enemies, so 0 attempts give the first toast and 1 attempt the second.
    open(Value::list());
    EXPECT_TRUE(Traveller::find("btnFight")->isGrey()) << "nobody is there";
    tellSelf({{"AttackNum", 0}});
    player.tap("btnFight");
    EXPECT_EQ(player.toast(), "进攻次数不足");
    EXPECT_THAT(game.sent(MSG_ID::WS_LegionWar_FightStart_Req), SizeIs(0));
    tellSelf({{"AttackNum", 1}});
    player.tap("btnFight");
    EXPECT_THAT(player.toast(), testing::StartsWith("这里没有敌人！"));

    standAmongEnemies();
    ask::WS_LegionWar_GetPointDetail_Req(true);
    player.rest(1);
    EXPECT_FALSE(Traveller::find("btnFight")->isGrey()) << "nobody rests from a fight that wasn't one";
    player.tap("btnFight");
    player.waitForWindow("qyCombatWnd");
    g_CombatSystem->quit();
    player.waitForWindow("qyLegionWarBattleFieldWnd");
    player.tap("btnFight");
    EXPECT_THAT(game.sent(MSG_ID::WS_LegionWar_FightStart_Req), SizeIs(2));
}

TEST_F(WarField, AFightLeadsBackToTheFieldAlsoWhileTheLineIsDown) {
    standAmongEnemies();
    ask::WS_LegionWar_GetPointDetail_Req(true);
    player.rest(1);
    player.tap("btnFight");
    player.waitForWindow("qyCombatWnd");
    // The line goes down in mid battle. The field has to be back within one second of quitting, so
    // the way back can't wait for an answer.
    game.lines().isDown = true;
    game.lines().cut();
    player.rest(0.5);
    g_CombatSystem->quit();
    player.waitForWindow("qyLegionWarBattleFieldWnd", 1);
}

TEST_F(WarField, WhoeverIsBeatenLeavesTheFieldAndIsToldOnTheMap) {
    open(Value::list());
    kLegionWar.of(game.role()).Defeat = {kFortress, "吕布"};
    ask::WS_LegionWar_GetDetail_Req();
    player.rest(2);
    EXPECT_FALSE(player.seesWindow("qyLegionWarBattleFieldWnd"));
    EXPECT_TRUE(player.seesText("您已被吕布击败，返回本营休整"));
}

TEST_F(WarField, AWarThatIsDecidedEarlyLeadsToItsResult) {
    standAmongEnemies();
    ask::WS_LegionWar_GetPointDetail_Req(true);
    player.waitForWindow("qyLegionWarBattleFieldWnd");
    // The score is raised at the server without a word to the client. Twelve seconds leave the
    // client time to find out by itself.
    kLegionWar.of(game.role()).RedScore = 1e9;
    player.rest(12);
    EXPECT_FALSE(player.seesWindow("qyLegionWarBattleFieldWnd"));
    EXPECT_TRUE(player.seesWindow("qyLegionWarResultWnd"));
}

TEST_F(WarField, AFallenPointLeadsBackToTheMapButOutOfNoFight) {
    LegionWar& atServer = kLegionWar.of(game.role());
    LegionWar::Point& point = standAmongEnemies();
    // The point is free while the player enters and taken by their own side right after, so the
    // client learns of the fall from what it sends next: a refresh in the first round, an attack
    // in the second.
    const auto enterField = [&] {
        point.OccupyForceId = 0;
        ask::WS_LegionWar_GetPointDetail_Req(true);
        player.waitForWindow("qyLegionWarBattleFieldWnd");
        point.OccupyForceId = atServer.ForceId;
    };
    enterField();
    player.tap("btnRefresh");
    player.waitForWindow("qyLegionWarForceMain");
    EXPECT_EQ(war().occupyResult, 0) << "the map has shown it";

    enterField();
    player.tap("btnFight");
    player.waitForWindow("qyCombatWnd");
    player.rest(1);
    EXPECT_FALSE(showLegionWarForceWnd.isShown());
}

TEST_F(WarField, WhoeverLeavesTheChargeIsInNoBattle) {
    standAmongEnemies();
    const auto enterField = [&] {
        ask::WS_LegionWar_GetPointDetail_Req(true);
        player.waitForWindow("qyLegionWarBattleFieldWnd");
    };
    enterField();
    player.tap("btnFight");
    player.rest(2);
    // Makes sure the match has been answered before the player leaves; otherwise there would be
    // nothing left over that could start a battle. The five seconds after the return are for that
    // leftover.
    ASSERT_TRUE(war().warFightStartAckData.isRecord());
    player.pressBack();
    player.rest(1);
    enterField();
    player.rest(5);
    EXPECT_FALSE(player.seesWindow("qyCombatWnd"));
}

TEST_F(WarField, ThePointsWindowOffersWhatCanBeDoneThere) {
    const auto now = serverNow();
    const auto point = [](int id, int force) {
        return WarPoint{.PointId = id, .PointType = EWarPointType::Battlefield, .OccupyForceId = force};
    };
    const auto tell = [&](int id) {
        // The tips are written into the client and announced by the event, as an answer would be.
        // The window heeds the point's id, so tips for 1103 bring no button to the window of 1102.
        war().PointTipsInfo.PointBaseInfo = point(id, kRed);
        war().PointTipsInfo.PointStateInfo = WarPointTips::Paces{
            .PointState = ELegionWarPointState::Idle, .OccupySpeed = 0.004, .ResGainSpeed = 1.2};
        g_GameEventMgr->sendEvent(qyGameEvent::Event_PointTipsInfo_Ack);
    };
    tellSelf({{"ToPoint", 1101}, {"ArriveTm", now - 5}, {"ResGainNextTm", now + 60}});
    showLegionWarStageWnd(Vec2{700, 300}, point(kFortress, kRed));
    tell(1103);
    EXPECT_FALSE(player.find("btnMove")) << "the answer is about another point";
    tell(kFortress);
    EXPECT_TRUE(player.find("btnMove"));
    EXPECT_FALSE(player.find("btnEnter"));
    EXPECT_EQ(player.read("lbOutput"), "60000");

    // Just the arrival changes: ToPoint is still 1101, but that now lies a minute ahead, and
    // someone on the way can't set out again.
    tellSelf({{"ArriveTm", now + 60}});
    tell(kFortress);
    EXPECT_FALSE(player.find("btnMove")) << "on the way";

    tellSelf({{"ToPoint", kFortress}, {"ArriveTm", now - 5}});
    tell(kFortress);
    EXPECT_TRUE(player.find("btnEnter"));
    // ResGainNextTm is still now + 60 from the first call.
    player.tap("btnGather");
    EXPECT_THAT(game.sent(MSG_ID::WS_LegionWar_ResGain_Req), SizeIs(0)) << "too early";

    showLegionWarStageWnd(Vec2{700, 300}, point(kRed, kRed));
    EXPECT_TRUE(player.find("homePoint/btnMark"));
    EXPECT_FALSE(player.find("btnMove"));
}

TEST_F(WarField, TheRestAtHomeEndsEarlyOnlyForWhoCanPay) {
    const auto requests = [&] { return game.sent(MSG_ID::WS_LegionWar_CancelBackCity_Req).size(); };
    showLegionWarBackWnd();
    // Ending the rest needs a goal that is the player's home. With the goal at the fortress not
    // even the question appears; with the goal at home, 0 action power is refused with a toast.
    tellSelf({{"ToPoint", kFortress}, {"ActionPower", 5}});
    player.tap("btnBack");
    EXPECT_FALSE(player.find("btnYes")) << "not on the way home";
    tellSelf({{"ToPoint", kRed}, {"ActionPower", 0}});
    player.tap("btnBack");
    EXPECT_EQ(player.toast(), "行动力不足");
    // The price is met at 100: with 99 no request goes out, with 100 one does and the window
    // closes.
    g_GameData.Wealth.set(ECommonAwardType::Diamond, 99);
    player.tap("btnRevive");
    EXPECT_EQ(requests(), 0u);
    player.tap("btnNo");
    g_GameData.Wealth.set(ECommonAwardType::Diamond, 100);
    player.tap("btnRevive");
    EXPECT_EQ(requests(), 1u);
    EXPECT_FALSE(showLegionWarBackWnd.isShown());
}

TEST_F(WarField, TheResultPutsRedOnTheLeftWhoeverHasWon) {
    const auto force = [](int id, int score) {
        return Value::record({{"ForceId", id}, {"ScoreCount", score}});
    };
    const auto players = [](const char* name) {
        return Value::list({Value::record({{"RoleName", name}, {"HeadId", 2001}})});
    };
    clock->goTo(ELegionWarState::Normal);
    player.waitFor("the end", [] { return war().getState() == ELegionWarState::Normal; });
    // Blue has won, so the winners' list is blue's and the losers' red's. Red must still stand in
    // its own half with 700.
    war().updateResultInfoData(Value::record({{"WinForce", force(kBlue, 900)},
                                              {"FailForce", force(kRed, 700)},
                                              {"WinPlayerList", players("甲")},
                                              {"FailPlayerList", players("乙")}}));
    g_GameData.GameEnvInfo.TimeZone = 7;
    war().updateLegionWarBaseInfo(
        Value(g_GameData["LegionWarBaseInfo"]).set("ApplyStartTm", clock->now + 3 * kSecondsADay));
    showLegionWarResultWnd();
    EXPECT_THAT(player.read("lbTime"), testing::EndsWith("(UTC/GMT+7)")) << "as the server's clocks show";
    EXPECT_EQ(player.read("dgRed"), "700");
    EXPECT_EQ(player.readRow(0, "lbName", "redPlayers"), "乙");
    EXPECT_EQ(player.readRow(0, "lbName", "bluePlayers"), "甲");
    EXPECT_FALSE(player.find("btnAchieve")) << "nothing to achieve";
}

TEST_F(WarField, ARankingIsAskedForAgainAfterASecond) {
    const auto requests = [&] { return game.sent(MSG_ID::WS_LegionWar_LegionRank_Req).size(); };
    showLegionWarRankWnd();
    player.waitFor("the ranking", [this] { return player.countRows("listLegions") > 0; });
    // Counted once the first list is there. The quick change of tabs asks for nothing new, and the
    // tap after 1.5 seconds makes the one request more.
    const auto before = requests();
    player.tap("tab2");
    player.tap("tab1");
    player.rest(1.5);
    player.tap("tab1");
    EXPECT_EQ(requests(), before + 1);
}

}  // namespace
