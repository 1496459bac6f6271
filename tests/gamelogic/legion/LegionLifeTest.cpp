/*
 * Follows what changes in a legion as time passes: blessings, hero training, the lucky cat, red
 * packets and parties. Some tests write invented data into the client's handler and then send the
 * event on which open windows read it again, always in that order. Others hold the server's time
 * with a ManualServerClock, make real requests and jump ahead. LegionLife plays in the veteran's
 * legion, OwnLegion in one founded by the player.
 */
#include "base/event/qyGameEventMgr.h"
#include "gamebase/widget/RedDot.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/onTheseTerms.h"
#include "localserver/ServerTime.h"
#include "localserver/legion/Legion.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"
#include "testbed/common/closeGains.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::IsEmpty;
using testing::SizeIs;

qyLegionHandler& legion() { return *g_Self->kLegionHandler; }

class LegionLife : public AsVeteran {
protected:
    void SetUp() override {
        AsVeteran::SetUp();
        // The detail arrives some time after the game is entered. Tests here write to the handler
        // at once, so they start only when it is filled.
        player.waitFor("the legion", [] { return legion().legionDetail.has_value(); });
    }

    /// As the server would tell of a change.
    static void tellBlessing(int level, double secondsLeft) {
        // Replaces the whole list with one blessing. The end is given relative to now, so a
        // negative secondsLeft describes one that is already over.
        legion().updateLegionBless(Value::list({Value::record({{"AttrType", 4},
                                                               {"Level", level},
                                                               {"MaxLevel", 10},
                                                               {"Addition", 5},
                                                               {"Cost", 100},
                                                               {"EndTm", serverNow() + secondsLeft}})}));
        g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionBless_Ack);
    }
    std::size_t timesAskedForBlessings() const {
        return game.sent(MSG_ID::WS_LegionGame_GetBless_Req).size();
    }
};

TEST_F(LegionLife, BlessingsAreAskedForOnceWhenOneEnds) {
    showLegionBless();
    // A blessing that was over when it was told must not be asked about, or each answer containing
    // it would lead to the next request.
    tellBlessing(1, -10);
    player.rest(3);
    EXPECT_EQ(timesAskedForBlessings(), 0) << "it ended long ago";
    // This one ends while the window is open; the rest of 4 seconds carries the game past its end,
    // and exactly one request may follow.
    tellBlessing(1, 2);
    EXPECT_EQ(player.readRow(0, "lbDesc"), "生命+5%");
    player.rest(4);
    EXPECT_EQ(timesAskedForBlessings(), 1);
    legion().updateLegionBless(Value::list());
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionBless_Ack);
    player.rest(1);
    EXPECT_EQ(timesAskedForBlessings(), 1) << "an empty answer is an answer";
}

TEST_F(LegionLife, HeroesLoseTheStrengthOfABlessingThatEnds) {
    ManualServerClock clock;
    const auto fightValue = [] { return g_Self->kHeroHandler->getWorkHeros().at(0)->HeroBaseInfo.FV; };
    const double before = fightValue();
    // Raised on the server's role, which is where the purchase below is decided.
    game.role().game.BaseInfo.VipLevel = 12;
    onTheseTerms(request::WS_LegionGame_BuyBless(EAttrType::PhysicAttack))();
    player.rest(1);
    EXPECT_GT(fightValue(), before);
    // Jumps beyond the blessing's end. The rest afterwards lets the client notice, and the
    // strength must return to exactly the old value.
    clock.now += 4 * 3600;
    player.rest(12);
    EXPECT_EQ(fightValue(), before);
}

TEST_F(LegionLife, AHeroWhoFinishesTrainingStepsForward) {
    const auto heroes = g_Self->kHeroHandler->getWorkHeros();
    // The place serves both as Index and as the position in heroes, so the hero of a place can be
    // told by name later.
    const auto training = [&](int place, double secondsLeft) {
        return Value::record({{"Index", place},
                              {"TemplateId", heroes.at(static_cast<std::size_t>(place))->id()},
                              {"State", ELegionTrainState::Train},
                              {"EndTm", serverNow() + secondsLeft},
                              {"TrainMode", 1}});
    };
    // Place 1 has an hour to go and place 2 three seconds, so the window starts with place 1 and
    // must move to place 2 when that one finishes.
    legion().updateLegionTrain(Value::list({training(1, 3600), training(2, 3)}));
    showLegionHeroTrain();
    player.rest(1);
    const std::string first = player.read("detail/lbName");
    EXPECT_FALSE(player.find("btnReward"));
    player.rest(4);
    EXPECT_TRUE(player.find("btnReward"));
    EXPECT_NE(player.read("detail/lbName"), first);
    const std::string finished = player.read("detail/lbName");
    // The rows keep the order of their places: row 0 is still the first hero although the detail
    // has moved on.
    player.tapRow(0);
    EXPECT_EQ(player.read("detail/lbName"), first);

    player.tapRow(1);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionDetailAck);
    EXPECT_EQ(player.read("detail/lbName"), finished) << "news of the legion change nothing";
    // Place 2 is gone from the list, so the choice has to fall back to the one hero left.
    legion().updateLegionTrain(Value::list({training(1, 3600)}));
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionDetailAck);
    EXPECT_EQ(player.read("detail/lbName"), first) << "who isn't there any more goes";
}

TEST_F(LegionLife, ATrainingIsMarkedWhenItIsOverAndOfferedWhereItCanBePaid) {
    // Sends no event: the town has to notice the change by itself, for which mark() rests two
    // seconds.
    const auto tellPlace = [](ELegionTrainState state, double secondsLeft) {
        legion().updateLegionTrain(Value::list({Value::record(
            {{"Index", 1}, {"State", state}, {"TrainMode", 1}, {"EndTm", serverNow() + secondsLeft}})}));
    };
    showLegionSceneWnd();
    player.placeOf("training/btnTouch");  // the town is wider than the screen
    // Marks take turns.
    for (const char* other : {"btnRed", "boss", "luckyCat", "party", "welfare", "dispute", "war"})
        if (Node* building = player.find(other)) building->setVisible(false);
    // Reduces the mark to a word: no RedDot gives "none", and otherwise the picture's path tells
    // the arrow from the dot.
    const auto mark = [this]() -> std::string_view {
        player.rest(2);
        const auto* shown = dynamic_cast<const RedDot*>(player.find("training/plate/redDot"));
        return !shown ? "none" : shown->path().ends_with("arrow_up.png") ? "arrow" : "dot";
    };
    tellPlace(ELegionTrainState::Train, 60);
    EXPECT_EQ(mark(), "none");
    // The state still says Train, but the end lies a second back, which already counts as
    // finished.
    tellPlace(ELegionTrainState::Train, -1);
    EXPECT_EQ(mark(), "dot");
    tellPlace(ELegionTrainState::Free, 0);
    EXPECT_EQ(mark(), "arrow");
    // Either currency could pay for a training, so the arrow goes only when both are at 0.
    for (const auto money : {ECommonAwardType::Gold, ECommonAwardType::Diamond})
        g_GameData.Wealth.set(money, 0);
    EXPECT_EQ(mark(), "none");
}

TEST_F(LegionLife, ATrainedHeroIsSentHomeWithTheirPoints) {
    ManualServerClock clock;
    const int hero = g_Self->kHeroHandler->getWorkHeros().at(0)->id();
    const auto points = [&] {
        return g_Self->kHeroHandler->getHeroByTemplateId(hero)->HeroSubInfo.SkillPoint;
    };
    const int before = points();
    showLegionHeroTrain();
    // Starts the training past the selection window, with mode 2, which the window later values at
    // 40 points.
    ask::WS_LegionGame_TrainStart_Req(Value::list({hero}), 2);
    player.rest(1);
    EXPECT_FALSE(player.find("btnReward"));
    clock.now += 3600;
    player.waitForControl("btnReward", 30);
    EXPECT_EQ(player.read("dgGain"), "40");
    player.tap("btnReward");
    // The points come with the server's answer, so the test waits for them before it looks at the
    // emptied window.
    player.waitFor("the points", [&] { return points() == before + 40; });
    player.rest(3);
    EXPECT_FALSE(player.find("detail")) << "nobody trains any more";
    // With the place free again, a tap on it opens the choice of heroes.
    player.tapRow(0);
    player.waitForWindow("qyLegionHeroTrainSelectWnd");
}

TEST_F(LegionLife, TheLuckyCatEndsItsSpinWhenItIsOpenedAgain) {
    showLegionLuckyCat();
    player.tap("btnStart");
    player.rest(1);
    // Leaves in the middle of the spin. On return the gain must be ready to collect, with a single
    // request for both visits.
    player.pressBack();
    player.rest(1);
    showLegionLuckyCat();
    player.tap("btnCollect");
    player.waitForWindow("qyAwardWnd");
    EXPECT_THAT(game.sent(MSG_ID::WS_LegionGame_RollingGain_Req), SizeIs(1));
}

TEST_F(LegionLife, ARedPacketNeverShowsWhoTookAnother) {
    showLegionRed();
    player.tap("tab2");
    // Takes both packets first, so that both offer their details. Each gain is closed before the
    // next tap, which it would otherwise cover.
    for (const int packet : {0, 1}) {
        player.tapRow(packet, "btnGain", "packets");
        closeGains(player);
    }
    player.tapRow(0, "btnDetails", "packets");
    player.rest(1);
    EXPECT_GT(player.countRows(), 0);
    player.pressBack();
    // Refuses the details of the second packet. The list must then be empty and not repeat the
    // takers of the first.
    game.switches().refuseNext = EErrorCode::RedPacketGone;
    player.tapRow(1, "btnDetails", "packets");
    player.rest(1);
    EXPECT_EQ(player.countRows(), 0);
}

TEST_F(LegionLife, AnOpenPartyWindowSeesTheNextPartyBegin) {
    ManualServerClock clock;
    // The start of the next server day in UTC seconds. A zone of 8, for example, puts it 8 × 3600
    // = 28800 seconds before midnight UTC.
    const std::int64_t midnight = (serverDay() + 1) * kSecondsADay - kServerTimeZone * 3600;
    clock.now = midnight + 3600;
    ask::WS_LegionGame_GetDinner_Req(true);
    player.waitForWindow("qyLegionPartyWnd");
    EXPECT_TRUE(player.find("btnLeftover"));
    // Noon of the same day. The window isn't opened again, so it has to change from the leftovers
    // to the new party by itself.
    clock.now = midnight + 12 * 3600;
    player.waitForControl("btnNormal", 15);
}

/// Led by the player.
class OwnLegion : public InGame {
protected:
    // Done in the constructor, which runs before SetUp, so that clock and role are ready when the
    // game is entered. The time is noon in the server's zone.
    OwnLegion() {
        clock.now = serverDay() * kSecondsADay + (12 - kServerTimeZone) * 3600;
        game.switches().prepareRole = [](Role& role) {
            role.game.BaseInfo.Level = 20;
            foundLegion(role, "独行", 1005);
            for (LegionTech& tech : kLegion.of(role).Techs) tech.Level = 5;
        };
    }
    // lastDay() refers to a setting shared by the whole process, so the old value is put back for
    // the tests that follow.
    ~OwnLegion() override { lastDay() = usual_; }

    static std::string& lastDay() { return m_kLegionBaseCfg.dinner.lastOpenDay; }
    ManualServerClock clock;

private:
    // Read while the fixture is built, before a test can change the setting.
    const std::string usual_ = lastDay();
};

TEST_F(OwnLegion, OfficersOpenPartiesAsLongAsTheSettingsAllow) {
    player.waitFor("the legion", [] { return legion().legionDetail.has_value(); });
    // Sets the party to not yet begun in the client's copy, the state in which an officer might
    // open it.
    legion().legionDetail->LegionDinner->OpenState = LegionDetail::Party::State::Coming;
    showLegionParty();
    player.rest(1);
    EXPECT_EQ(player.read("lbState"), "宴会尚未开始");
    EXPECT_FALSE(player.find("btnOpen"));
    // The one thing changed between the two openings: with a last day far ahead, btnOpen appears.
    lastDay() = "9999-12-31";
    showLegionParty();
    player.waitForControl("btnOpen");
}

}  // namespace
