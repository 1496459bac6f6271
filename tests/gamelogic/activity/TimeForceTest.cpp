/*
 * Plays the windows of a limited-time fight through a scripted player and checks labels, toasts
 * and the requests that were sent. The state they share is one record in g_GameData: a test
 * changes a field there and sends the activity event, and the open window is expected to follow.
 * The cases cover refused fights, the time a refused start holds the player, the buying of fights
 * and the choice of a party.
 */
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "protocol/activity/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;

class TimeForceWnds : public AsVeteran {
protected:
    // Looks the record up anew at each call. tell() replaces the list that holds it, so copy a
    // field that has to outlive a tell().
    static const Value& force() { return g_GameData["ActivityGm"]["LimitTimeForce"][0]; }
    void open() {
        showGmTimeForceFightWnd(force());
        player.rest(1);
    }
    /// As the server would tell it.
    void tell(const char* field, const Value& value) {
        // Starts from the record as it stands, so changes of several calls add up until a test
        // puts the old value back.
        Value changed = force();
        changed.set(field, value);
        g_GameData.store("ActivityGm.LimitTimeForce", Value::list({changed}));
        g_GameEventMgr->sendEvent(qyGameEvent::Event_GmActivity_Ack);
    }
    std::size_t starts() { return game.sent(MSG_ID::WS_ActivityGm_ForceFightStart_Req).size(); }
};

TEST_F(TimeForceWnds, AFightIsOfferedOnlyWhenThereIsOneToFight) {
    open();
    // Tries one field at a time: the old value is copied first and restored before returning, so
    // that a refusal can't stem from the case before.
    const auto refusal = [this](const char* field, const Value& value) {
        const Value before = force()[field];
        tell(field, value);
        player.rest(0.1);
        // Grey is a look here, not a lock: the tap below must still reach the button and bring the
        // reason.
        EXPECT_TRUE(player.find("btnFight")->isGrey()) << field;
        player.tap("btnFight");
        const std::string said = player.toast();
        tell(field, before);
        player.rest(4);
        return said;
    };
    EXPECT_EQ(refusal("LeftCount", 0), "挑战次数已用完");
    EXPECT_EQ(refusal("LeftHpPercent", 0), "首领已被击败");
    Value past = force()["GmBaseInfo"];
    past.set("ActEndTm", serverNow() - 5000);
    EXPECT_EQ(refusal("GmBaseInfo", past), "不在活动时间内");
    EXPECT_FALSE(player.seesWindow("qyGmTimeForceTeamWnd"));
    // This time the past end stays, to show the label and the buying button of a finished
    // activity.
    tell("GmBaseInfo", past);
    player.rest(1);
    EXPECT_EQ(player.read("lbTime"), "已结束");
    player.tap("btnBuy");
    EXPECT_EQ(player.toast(), "不在活动时间内");
    EXPECT_FALSE(g_MessageBox.isAsking()) << "whether to pay for another fight";
}

TEST_F(TimeForceWnds, ARefusedPartyIsFreeAgainAfterTenSeconds) {
    open();
    player.tap("btnFight");
    player.waitForWindow("qyGmTimeForceTeamWnd");
    // Set right before the start is asked for, since the switch spends itself on the next request.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    goToTimeForceFight(Value::list());
    showGmTimeForceTeamWnd.hide();
    player.rest(2);
    player.pressBack();
    // Five seconds have passed since the start, so going back is still held; six more make eleven,
    // past the ten.
    player.rest(3);
    EXPECT_TRUE(player.seesWindow("qyGmTimeForceFightWnd")) << "nobody leaves the party on its way";
    EXPECT_EQ(starts(), 1U);
    player.rest(6);
    EXPECT_FALSE(g_CombatSystem->isFighting());
    player.pressBack();
    player.rest(1);
    EXPECT_FALSE(player.seesWindow("qyGmTimeForceFightWnd"));
}

TEST_F(TimeForceWnds, FightsAreBoughtUpToTheLimit) {
    open();
    const double before = g_GameData.Wealth[ECommonAwardType::Diamond];
    player.tapEach({"btnBuy", "btnYes"});
    player.rest(0.5);
    // One bought fight on top of three gives 4/3: the number left may exceed the regular number.
    EXPECT_EQ(player.read("lbFights"), "剩余次数：4/3");
    EXPECT_EQ(g_GameData.Wealth[ECommonAwardType::Diamond], before - 50);
    // Stands in for four more purchases. The limit is checked before sending, so the count of
    // requests below stays at one.
    tell("BuyCount", 5);
    player.rest(4);
    player.tap("btnBuy");
    EXPECT_EQ(player.toast(), "挑战次数已用完");
    EXPECT_THAT(game.sent(MSG_ID::WS_ActivityGm_ForceBuyFight_Req), SizeIs(1));
}

TEST_F(TimeForceWnds, TheChosenKeepTheirPlacesAndWhoHasHelpedRests) {
    const Value resting =
        Value::record({{"PlayerId", 31}, {"RoleName", "马岱"}, {"HeadId", 2002}, {"FV", 9e9}});
    const Value member =
        Value::record({{"PlayerId", 32}, {"RoleName", "庞德"}, {"HeadId", 2002}, {"FV", 8e9}});
    const auto person = [](const Value& info) { return Value::record({{"PlayerBaseInfo", info}}); };
    // Has to be stored before the window opens, because force() is handed to it as it is then.
    tell("FriendHire", Value::list({31}));
    showGmTimeForceTeamWnd(force());
    player.rest(0.5);
    const std::string first = player.readRow(0, "lbName"), second = player.readRow(1, "lbName");
    player.tapRow(0, "btnChoose");
    player.tapRow(1, "btnChoose");
    // Two allies fill the party, so the third choice is refused.
    player.tapRow(2, "btnChoose");
    EXPECT_EQ(player.toast(), "队伍人数已满");
    player.tap("party.2/btnDrop");
    // The dropped place stays empty: the second ally keeps party.3 and the order number 2.
    EXPECT_FALSE(player.find("party.2/ally"));
    EXPECT_EQ(player.read("party.3/lbName"), second);
    EXPECT_EQ(player.readRow(1, "lbOrder"), "2");

    player.tap("tab2");
    // Three members go in and two rows come out. The resting one is named last but stands first,
    // with 9e9 against 8e9.
    g_Self->kLegionHandler->updateLegionMemberDetail(Value::record(
        {{"MemberList",
          Value::list({person(toValue(g_GameData.BaseInfo)), person(member), person(resting)})}}));
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionMemberDetailAck);
    EXPECT_EQ(player.countRows(), 2) << "without the player";
    EXPECT_EQ(player.readRow(0, "lbName"), "马岱");
    EXPECT_EQ(player.readRow(0, "lbResting"), "休息中");
    player.tapRow(1, "btnChoose");
    player.tap("btnFight");
    EXPECT_FALSE(player.seesWindow("qyGmTimeForceTeamWnd"));
}

}  // namespace
