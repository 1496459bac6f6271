/*
 * Plays the window of hero trials, from the choice of a degree to fights and sweeps and back.
 * win() writes the stars and fights of the first trial into the client through the handler, while
 * the server keeps its own record, so tests with real fights or sweeps leave win() aside and
 * compare both sides. What a degree offers depends on the player's level, on the stars of the
 * degree before it and on its own stars. The fights left and the VIP level are checked when a
 * button is tapped.
 */
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "gamelogic/trial/Openers.h"
#include "localserver/trial/Trials.h"
#include "protocol/trial/Messages.h"
#include "testbed/combat/decideBattle.h"
#include "tests/gamelogic/InGame.h"

namespace {

using namespace MSG_ID;
using testing::IsEmpty;
using testing::SizeIs;

class TrialWnd : public AsVeteran {
protected:
    /// The first trial's best stars by degree, and its fights of today.
    void win(const std::vector<int>& stars, int fights = 0, int limit = 3) {
        TrialInfo::Trial trial{1, fights, limit, {}};
        // Degrees are numbered by their place: {3, 3, 1} becomes degree 1 with 3 stars, 2 with 3
        // and 3 with 1. An empty list means that nothing was won yet.
        for (const int won : stars)
            trial.LevelList.push_back({static_cast<int>(trial.LevelList.size()) + 1, won});
        g_Self->kHeroTrialHandler->updateTrialInfo(toValue(trial));
    }
    // Joins the buttons that exist in a fixed order, so that one comparison also catches a button
    // too many.
    static std::string offers() {
        std::string offered;
        for (const std::string name : {"Fight", "FightAgain", "Sweep"}) {
            if (Traveller::find("btn" + name)) offered += (offered.empty() ? "" : " ") + name;
        }
        return offered;
    }
};

TEST_F(TrialWnd, OffersWhatADegreeAllows) {
    struct Case {
        int level;
        std::vector<int> stars;
        int degree;
        std::string offers, need;
    };
    // Degree 1 needs level 10 and degree 2 level 25, each tried just below and at its limit. Two
    // stars leave degree 1 at a plain fight and keep degree 2 shut even at level 90; three stars
    // bring the sweep and open the next degree.
    const Case cases[] = {
        {9, {}, 1, "", "玩家10级开启"},
        {10, {}, 1, "Fight", ""},
        {90, {2}, 1, "Fight", ""},
        {90, {2}, 2, "", "上一难度三星通关后开启"},
        {90, {3}, 1, "FightAgain Sweep", ""},
        {24, {3}, 2, "", "玩家25级开启"},
        {25, {3}, 2, "Fight", ""},
    };
    showHeroTrialWnd(1);
    player.rest(1);
    for (const Case& each : cases) {
        SCOPED_TRACE(fmt::format("level {}, degree {}", each.level, each.degree));
        g_GameData.BaseInfo.Level = each.level;
        win(each.stars);
        player.tapRow(each.degree - 1);
        EXPECT_EQ(offers(), each.offers);
        EXPECT_EQ(player.read("lbNeed"), each.need);
    }
}

TEST_F(TrialWnd, RefusesClosedTrialsSpentFightsAndLowVipLevels) {
    g_GameData.BaseInfo.VipLevel = 1;
    // All three fights are spent from the start, yet the first toast speaks of the VIP level: that
    // check comes first, and the spent fights show only after the level is raised.
    win({3}, 3);
    showHeroTrialWnd(1);
    player.rest(1);
    EXPECT_EQ(player.read("trial.1/lbCount"), "剩余次数：0/3");
    player.tap("btnSweep");
    EXPECT_EQ(player.toast(), "VIP2可扫荡");
    g_GameData.BaseInfo.VipLevel = 2;
    for (const char* button : {"btnSweep", "btnFightAgain"}) {
        player.rest(4);
        player.tap(button);
        EXPECT_EQ(player.toast(), "今日试练次数已用完");
    }
    EXPECT_THAT(game.sent(WS_Trial_SaoDang_Req), IsEmpty());
    EXPECT_FALSE(player.seesWindow("qyEmbattleWnd"));
}

TEST_F(TrialWnd, ChoosesTheDegreeThatWasReachedAndShowsIt) {
    // One star on degree 3 means it is open but not mastered. It is chosen over the two finished
    // ones, hence the plain fight without a sweep.
    win({3, 3, 1});
    showHeroTrialWnd(2);
    player.tap("trial.1");
    player.rest(0.5);
    EXPECT_EQ(player.read("lbNeed"), "");
    EXPECT_EQ(offers(), "Fight");
    EXPECT_TRUE(player.seesText("死亡")) << "the strip shows the last degrees";
}

TEST_F(TrialWnd, ALinkStaysAtItsTrialWhenTodaysFightsAreToldOnlyThen) {
    // A limit of 0 stands for fights not yet told, so the window has to ask. The answer arrives
    // after the link has chosen trial 4 and must not move the choice; 6/6 then comes from the
    // server.
    win({3}, 0, 0);
    qyLinkHelper::execLink("trial_4");
    player.rest(1);
    EXPECT_THAT(game.sent(WS_Trial_GetInfo_Req), SizeIs(1));
    EXPECT_EQ(player.read("lbTrial"), "千里走单骑");
    EXPECT_EQ(player.read("trial.1/lbCount"), "剩余次数：6/6");
}

TEST_F(TrialWnd, ASweepCanBeGoneOnWithAndLeadsBackToItsTrial) {
    showHeroTrialWnd(2);
    player.tapRow(0);
    player.tap("btnSweep");
    player.waitForWindow("qyHeroTrialSweepWnd");
    EXPECT_FALSE(player.find("btnContinue")) << "not before all is seen";
    player.tap("btnContinue");
    player.waitForControl("btnContinue");
    // The first sweep and the one that was gone on with cost a fight each, which leaves 6 - 2 = 4
    // below.
    EXPECT_THAT(game.sent(WS_Trial_SaoDang_Req), SizeIs(2));
    player.pressBack();
    player.rest(1);
    EXPECT_FALSE(player.seesWindow("qyHeroTrialSweepWnd"));
    EXPECT_EQ(player.read("lbTrial"), "气荡长板桥");
    EXPECT_EQ(player.read("lbLeft"), "剩余次数：4/6");
}

TEST_F(TrialWnd, LeadsFromEveryTrialThroughItsBattleAndBack) {
    for (int trial = 1; trial <= 5; ++trial) {
        SCOPED_TRACE(trial);
        showHeroTrialWnd(trial);
        player.tapRow(0);
        player.tap("btnFightAgain");
        winBattle(player);
        player.tap("btnReturn");
        player.waitForControl("btnFightAgain");
        // The first check reads the server's record, the second the client's view after the
        // battle. Trial 5 allows fewer fights a day: one is left after the first, where the others
        // have five.
        EXPECT_EQ(trialOf(game.role(), trial).FightCount, 1);
        EXPECT_EQ(g_Self->kHeroTrialHandler->getLeftTrialNumByType(trial).left, trial == 5 ? 1 : 5);
    }
}

TEST_F(TrialWnd, IgnoresAnswersAboutNoTrial) {
    qyHeroTrialHandler& trials = *g_Self->kHeroTrialHandler;
    // Both warnings are announced before the calls that cause them: the empty value brings the
    // first, type 9 the second.
    expectWarning("invalid trialInfo");
    expectWarning("no match exist trialInfo");
    const Value before = g_GameData["TrialInfo"];
    trials.updateTrialInfo({});
    trials.updateTrialInfo(Value::record({{"TrialType", 9}}));
    EXPECT_EQ(g_GameData["TrialInfo"], before);
    // A trial that doesn't exist has a limit of 0, so callers get a usable answer instead of a
    // failure.
    EXPECT_EQ(trials.getLeftTrialNumByType(9).limit, 0);
}

}  // namespace
