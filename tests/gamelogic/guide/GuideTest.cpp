/*
 * Plays the tutorial and the notices of new features from the player's side. Beginners follow the
 * finger through the first lessons while the tests disturb them with slow answers, restarts,
 * missing stamina or windows opened in between. The tests in the city put features into the queue
 * or raise the level, return to the city and read which notice comes up. Others drive the finger,
 * the conversation and single lessons directly. Many change the role on the local server, and
 * where the client has to learn of that from the start, they restart it and travel back into the
 * game.
 */
#include "base/text/qyLanguage.h"
#include "base/util/qyGameCore.h"
#include "battle/Battle.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/city/NewFunctionQueue.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/guide/GuidePath.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/guide/qyGuideWnd.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/shop/Openers.h"
#include "gamelogic/task/Openers.h"
#include "gamelogic/world/Openers.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/world/WorldMap.h"
#include "protocol/formation/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/task/Messages.h"
#include "protocol/tavern/Messages.h"
#include "protocol/world/Messages.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/task/TaskEnums.h"
#include "testbed/Road.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/city/passOverNewFunctions.h"
#include "tests/gamelogic/guide/Beginner.h"
#include "tests/gamelogic/guide/Guiding.h"

using testing::IsEmpty, testing::Not, testing::SizeIs;

namespace {

/// Past the first lessons, where features begin to open.
class InCity : public InGame {
protected:
    void SetUp() override {
        InGame::SetUp();
        player.rest(0.5);
    }
    // Queues a feature as if it had just opened, whatever the player's level. The record is
    // dereferenced unchecked, so the function must have a row in the unlock table.
    static void push(EFuncType function) {
        g_Self->part<NewFunctionQueue>().pushHomeFunShow(*g_FunctionUnlockTable.getRecord(function));
    }
    // Opens a window over the city and closes it again. Hiding it is the return at which the next
    // waiting notice may come up.
    void comeBack() {
        showRuleWnd("Arena");
        player.rest(0.5);
        showRuleWnd.hide();
    }
    /// Closes the notice on the screen; that is a return to the city, too.
    std::string hearNotice() {
        // Gives the name of the feature, or an empty string if no notice comes up within half a
        // second. A notice can start a lesson, so that is stopped before the window closes;
        // otherwise it would go on into the next check.
        player.rest(0.5);
        if (!showNewFuncWnd.isShown()) return "";
        const std::string name = player.read("function/lbName");
        g_Guide.stopCurGuideStep();
        showNewFuncWnd.hide();
        return name;
    }
};

/// Hears of a new feature and follows the finger, but taps the way out whenever it doesn't point.
void learn(EFuncType function, Traveller& player) {
    g_MainScene->checkShowNewFuncWndImmRecord(static_cast<int>(function));
    player.rest(0.1);
    // Makes at most one tap each time it is asked, on the first control it finds: talk, then
    // finger, then the way out. After a tap the screen may have changed, so the others are looked
    // up afresh next time.
    const auto tapsAndIsThrough = [&player] {
        for (const char* control : {"btnTalk", "btnFunc", "btnClose"}) {
            const Node* seen = Traveller::find(control);
            if (!seen) continue;
            player.tapAt(player.middleOf(*seen));
            break;
        }
        return !g_Guide.isGuiding();
    };
    player.waitFor("the end of the lesson", tapsAndIsThrough);
}

using Finger = InGame;
using Conversation = InGame;

}  // namespace

TEST_F(Beginner, SeesNoFingerWhileAHeroIsDrawn) {
    pupil.playUntil("the first draw", [&] { return !game.sent(MSG_ID::WS_Bar_Draw_Req).empty(); }, 60);
    // Looks six times, half a second apart, and so covers the three seconds after the request.
    for (int moment = 0; moment < 6; ++moment) {
        player.rest(0.5);
        EXPECT_FALSE(player.find("btnFunc")) << "the tavern can't be closed yet";
    }
    player.waitForWindow("qyPubGetHeroWnd");
}

TEST_F(Beginner, MayPlaceTheSecondHeroAtAnyMomentOfTheDemonstration) {
    // Drags the first hero of the list to slot 5 by raw touches. The parts are shares of the whole
    // way, each reached after a sixth of the time. At 0.02, 0.1 and 0.3 the demonstration may
    // still be seen; at 0.5, 0.7 and 1 it must be gone.
    const auto drag = [this](double seconds) {
        auto& stage = engine::Stage::instance();
        const Vec2 from = player.middleOf(player.row(0, "heroList"));
        const Vec2 way = player.middleOf(*player.find("slot.5")) - from;
        stage.touch(engine::TouchPhase::Began, from);
        for (const float part : {0.02F, 0.1F, 0.3F, 0.5F, 0.7F, 1.0F}) {
            player.rest(seconds / 6);
            stage.touch(engine::TouchPhase::Moved, from + way * part);
            EXPECT_FALSE(part > 0.3F && player.find("effectLayer")) << "a second hero in the way";
        }
        stage.touch(engine::TouchPhase::Ended, from + way);
    };
    // Four moments with a quick and a slow drag each make eight runs, and each run starts from a
    // restarted client.
    for (const double moment : {0.0, 1.0, 1.6, 8.5}) {
        for (const double seconds : {0.3, 3.0}) {
            SCOPED_TRACE(fmt::format("after {} for {} seconds", moment, seconds));
            pupil.playUntil("the demonstration", [this] { return player.find("effectLayer"); }, 120);
            player.rest(moment);
            // Kept so that the role can be put back after the drag. With the hero still placed,
            // the next run would not start from the same line-up.
            const auto before = game.role().game.Formation;
            // Forgets earlier requests, because a formation saved before would pass for the one
            // that this drag has to cause.
            game.lines().sent.clear();
            drag(seconds);
            const auto isPlaced = [this] { return !game.sent(MSG_ID::WS_Formation_Save_Req).empty(); };
            EXPECT_TRUE(player.comesTrue(isPlaced, 1));
            game.role().game.Formation = before;
            startAgain();
        }
    }
}

TEST_F(Beginner, WhoLooksAtTheHeroSeesNoDemonstrationOverIt) {
    pupil.playUntil("the demonstration", [this] { return player.find("effectLayer"); }, 120);
    player.tapAt(player.middleOf(player.row(0, "heroList")));
    player.rest(1);
    // The tap must have opened something over the formation. Otherwise the ten looks below would
    // not test what they are meant to.
    ASSERT_NE(visibleWindows().back(), g_MainScene->wnd("qyFormationWnd"));
    for (int second = 0; second < 10; ++second) {
        EXPECT_FALSE(player.find("effectLayer"));
        player.rest(1);
    }
    player.tap("btnClose");
    EXPECT_TRUE(player.comesTrue([this] { return player.find("effectLayer"); }, 15));
}

TEST_F(Beginner, MissesNoLessonThoughAnswersTakeAMoment) {
    game.lines().setQuality({.delay = 0.3, .jitter = 0.2});
    pupil.playUntil(
        "the third hero", [&] { return !game.sent(MSG_ID::WS_HeroFrag_Compose_Req).empty(); }, 900);
    // Counts different heroes, not requests: two raised skills of the same hero make one entry in
    // the set.
    const auto pupils = [&](MessageId lesson) {
        std::set<int> heroes;
        for (const Value& request : game.sent(lesson)) heroes.insert(request["TemplateId"].integer());
        return heroes.size();
    };
    EXPECT_GE(pupils(MSG_ID::WS_Hero_UpgradeSkill_Req), 2u);
    EXPECT_FALSE(game.sent(MSG_ID::WS_Hero_UpgradeQuality_Req).empty());
}

TEST_F(Beginner, GoesOnWhereverTheClientHasEnded) {
    constexpr double kShortestPlay = 7, kLonger = 9;
    double played = 0;
    // Each round plays on from where the last restart left the role, for 7, 16, 25 and so on
    // seconds. The bound of 40 starts turns a tutorial that never gets on into a failure instead
    // of an endless loop.
    for (int starts = 0; !hasWon(20001); ++starts) {
        ASSERT_LT(starts, 40);
        // A bit longer each time, so that it ends at all kinds of steps.
        const double until = kShortestPlay + kLonger * starts;
        // Adds up the time of the frames in this round, which decides when the client ends. The
        // limit given to playUntil lies 30 seconds later, so that it is not what ends a normal
        // round.
        const auto passTime = [&, before = player.afterEachFrame] { played += Traveller::kFrame; };
        played = 0;
        player.afterEachFrame = passTime;
        pupil.playUntil("the next end", [&] { return played > until || hasWon(20001); }, until + 30);
        player.afterEachFrame = {};
        // Refills the stamina between rounds, so that many restarts don't leave the player without
        // the means for the next level.
        game.role().game.Wealth.set(ECommonAwardType::Tili, 120);
        startAgain();
    }
    EXPECT_THAT(game.role().game.HeroList, SizeIs(testing::Ge(3)));
}

TEST_F(Beginner, IsLedThroughTheLevelsBeforeTheOneThatIsMeant) {
    g_Guide.execGuide(GUIDE_STEP_LEVEL004);  // its first battle is the fifth level's
    // This role has won nothing yet, so a guide that starts at a later step has to take it through
    // the first level before.
    pupil.playUntil("the first victory", [&] { return hasWon(10001); }, 120);
}

TEST_F(Beginner, IsLeftInPeaceWhereTheFingerLeadsNowhere) {
    pupil.playUntil(
        "the line-up for the first level", [&] { return player.seesWindow("qyEmbattleWnd"); }, 120);
    // Takes the stamina away only now, with the line-up already open, so that the guide leads to a
    // battle that can't be paid for.
    game.role().game.Wealth.set(ECommonAwardType::Tili, 0);
    allowWarnings("");
    player.waitFor(
        "the end of the guide",
        [&] {
            // Declines what is asked and otherwise keeps following the finger. The guide has to
            // end by itself; nothing here stops it.
            for (const auto* answer : {"btnNo", "btnFunc"})
                if (player.find(answer)) player.tap(answer);
            return !g_Guide.isGuiding();
        },
        120);
    // The guide's window takes all touches, so one left behind would lock the player out.
    EXPECT_FALSE(showGuideWnd.isShown());
}

TEST_F(InCity, HearsOfOneNewFeatureAtEachReturnAlsoAfterARestart) {
    // Shop is queued twice, and the expected notices below name it only once.
    for (const auto function : {EFuncType::Shop, EFuncType::Smelt, EFuncType::Shop, EFuncType::Rank})
        push(function);
    // Queuing alone shows nothing; it takes a return to the city.
    EXPECT_EQ(hearNotice(), "");
    comeBack();
    EXPECT_EQ(hearNotice(), "商铺");
    // Closing the first notice was a return as well, so Smelt comes up during this rest. It counts
    // as heard although nobody read it, and the restarted client goes on with Rank.
    player.rest(0.5);
    game.restartClient();
    player.waitForWindow("qyServerNoticeWnd");
    travel(player, {"loading"});
    player.waitForWindow("qyShowNewFuncWnd");
    EXPECT_EQ(hearNotice(), "排行榜") << "the second has been on the screen already";
    EXPECT_EQ(hearNotice(), "");
}

TEST_F(InCity, HearsNothingNewDuringTheFirstLessons) {
    push(EFuncType::Shop);
    g_GameData.BaseInfo.Level = 4;
    {
        // Lives to the end of the block, and its destructor stops the idle step. Within the block
        // hearNotice finds no notice and returns before it would stop the step itself. The feature
        // stays queued and is heard at the first return afterwards.
        const Guiding guiding;
        comeBack();
        EXPECT_EQ(hearNotice(), "");
    }
    comeBack();
    EXPECT_EQ(hearNotice(), "商铺");
}

TEST_F(InCity, HearsOfEveryFeatureThatWaitedWhenTheGameEnded) {
    push(EFuncType::EquipUpStar);
    // Empties the queue in memory, as a new start of the client would. The notice below can
    // therefore only come from what was kept elsewhere.
    g_Self->part<NewFunctionQueue>() = {};
    comeBack();
    EXPECT_EQ(hearNotice(), "装备升星");
}

TEST_F(InCity, HearsOfWhatOpenedOnLevelsThatWereLeaptOver) {
    // Sets the level on the client directly, leaves it a few frames to notice and then returns to
    // the city.
    const auto riseTo = [this](int level) {
        g_GameData.BaseInfo.Level = level;
        player.rest(0.1);
        comeBack();
    };
    g_GameData.BaseInfo.Level = 35;
    passOverNewFunctions();
    // Goes from 35 to 37 in one leap. What opened on either level counts, although the player
    // never stood on 36.
    riseTo(37);
    EXPECT_EQ(hearNotice(), "装备升星");
    riseTo(47);
    EXPECT_EQ(hearNotice(), "") << "these open silently";
}

TEST_F(InCity, HearsOnceOfWhatALevelHasOpenedWhoeverTellsIt) {
    constexpr int kOpensSouls = 48;
    // Starts one level below, so that everything older is passed over and the step to 48 is what
    // brings the news.
    g_GameData.BaseInfo.Level = kOpensSouls - 1;
    passOverNewFunctions();
    g_GameData.BaseInfo.Level = kOpensSouls;
    // The level-up window tells of the new feature too. Together with the return to the city that
    // makes two sources, and still only one notice may come.
    showLevelUpWnd();
    player.rest(0.5);
    showLevelUpWnd.hide();
    EXPECT_EQ(hearNotice(), "将魂殿");
    comeBack();
    EXPECT_EQ(hearNotice(), "");

    // The game ends before it has heard of the next one.
    game.role().game.BaseInfo.Level = kOpensSouls + 2;
    // Level 50 is known only to the server's role so far. The client meets it when it enters again
    // and must find what opened in between.
    game.restartClient();
    player.waitForWindow("qyServerNoticeWnd");
    travel(player, {"loading"});
    player.waitForWindow("qyShowNewFuncWnd");
    EXPECT_EQ(hearNotice(), "王者之路");
}

TEST_F(InCity, ReadsANoticeOnceTheFairyHasSpoken) {
    g_MainScene->checkShowNewFuncWndImmRecord(static_cast<int>(EFuncType::DailyTask));
    player.waitForControl("btnTalk");
    // The notice is already open behind the fairy's words, but hidden. That is why this asks for
    // visibility and not whether the window is shown.
    EXPECT_FALSE(showNewFuncWnd.wnd()->isVisible());
    player.tap("btnTalk");
    player.waitForControl("btnGo");
    EXPECT_FALSE(showGuideTalkWnd.isShown());
}

TEST_F(InCity, LeadsTheImpatientToTheirFirstDailyAward) {
    showTaskWnd(ETaskType::Success);
    player.rest(0.5);
    showTaskWnd.hide();
    learn(EFuncType::DailyTask, player);
    // The window was opened before on another page, and learn also taps the way out when no finger
    // points. Even so the award has to be claimed, and exactly once.
    EXPECT_THAT(game.sent(MSG_ID::WS_DailyTask_Complete_Req), SizeIs(1));
}

TEST_F(AsVeteran, SendsNobodyIntoAnArenaWithoutFights) {
    // A reference into the server's role: raising the count to its maximum uses up today's fights
    // there.
    ArenaInfo::Combat& today = kArena.of(game.role()).ArenaCombatInfo;
    today.CombatCount = today.MaxCombatCount;
    learn(EFuncType::Arena, player);
    EXPECT_TRUE(showTipPlayerWnd.wnd());
    EXPECT_EQ(player.toast(), "") << "nothing was refused";
}

TEST_F(AsVeteran, IsRefusedOnceByALessonThatAsksForWhatLacks) {
    // Holding no node and having no food, the player can't afford the fight that the lesson on the
    // world asks for. The restart lets the client begin with this state.
    kWorld.of(game.role()).HoldNodeList.clear();
    game.role().game.Wealth.set(ECommonAwardType::Food, 0);
    game.restartClient();
    player.waitForWindow("qyServerNoticeWnd");
    travel(player, {"loading", "city"});
    g_MainScene->checkShowNewFuncWndImmRecord(static_cast<int>(EFuncType::World));
    // Taps only the talk and the finger. The way out that learn would tap as well could close the
    // offer of food, which has to be open at the end.
    player.waitFor("the end of the lesson", [this] {
        for (const char* control : {"btnTalk", "btnFunc"})
            if (const Node* seen = Traveller::find(control)) player.tapAt(player.middleOf(*seen));
        return !g_Guide.isGuiding();
    });
    EXPECT_TRUE(showGoldenTouch.isShown()) << "the offer of food waits for an answer";
    EXPECT_THAT(game.sent(MSG_ID::WS_WorldRes_FightStart_Req), IsEmpty());
}

TEST_F(AsVeteran, FindsTheClueOfWhichTheLessonOnTheTombsTells) {
    // Resets the search for tombs, so that a node other than 0 below must come from the lesson.
    kWorld.of(game.role()).BgzInfo = {};
    learn(EFuncType::Bgz, player);
    player.rest(1);
    EXPECT_NE(kWorld.of(game.role()).BgzInfo.NodeId, 0);
    EXPECT_TRUE(showWorldYuanZheng.isShown());
}

TEST_F(Finger, TakesAllTouchesAndOnlyItsOwnTapDoesSomething) {
    int taps = 0;
    showGuideWnd();
    // The window has to be shown first, as only then is there one to refer to.
    auto& finger = *g_MainScene->wnd<qyGuideWnd>();
    finger.setTouchFunction([&] { ++taps; });
    finger.setFingerPosition(player.waitForControl("menuBag").shared_from_this());
    player.rest(0.1);
    // A touch beside the target does not reach the hero menu and is not counted. It only starts
    // the light that points to the target, which is gone again a second later.
    player.tapAt(player.middleOf(*player.find("menuHero")));
    EXPECT_TRUE(player.find("layerShadow")) << "a light closes in on the target";
    player.rest(1);
    EXPECT_FALSE(player.find("layerShadow"));
    EXPECT_EQ(taps, 0);
    player.tapAt(player.middleOf(*player.find("menuBag")));
    EXPECT_EQ(taps, 1);
    // Even the tap on the target does not reach the menu below. It calls the touch function, and
    // opening the bag would be up to that.
    EXPECT_FALSE(player.seesWindow("qyBagWnd") || player.seesWindow("qyHeroListWnd"));

    // Without a target the finger stays hidden, and taps where it last pointed no longer count.
    finger.setFingerPosition(nullptr);
    player.tapAt(player.middleOf(*player.find("menuBag")));
    EXPECT_EQ(taps, 1) << "it waits out of sight";
}

TEST_F(Finger, LeadsNobodyBackIntoAWindowThatTheyHaveLeftByThemselves) {
    bool hasArrived = false;
    // One lesson, open for as long as its condition holds. Each step names a window and the
    // control to point at; the last one also has an act of its own, which marks the arrival.
    const std::vector<GuideLesson> lessons = {
        {[&] { return !hasArrived; },
         {{.wnd = &showMain, .control = "menuFormation"},
          {.wnd = &showFormationWnd, .control = "btnAutoFormation"},
          {.wnd = &showFormationWnd, .control = "btnClose"},
          {.wnd = &showMain, .control = "menuBag", .act = [&] { hasArrived = true; }}}}};
    constexpr GuideStepId kStep{1};
    const RegisterGuide registered{{kStep, [&] { return std::make_shared<GuidePath>(lessons); }}};
    g_Guide.execGuide(kStep);
    player.tap("btnFunc");
    player.waitForWindow("qyFormationWnd");
    player.tap("btnFunc");
    // The finger now wants the close button of this window, but the player leaves first. The path
    // must skip that step and point to the bag; if it led back to the formation, the next tap
    // would not set hasArrived.
    showFormationWnd.hide();
    player.rest(2);
    player.tap("btnFunc");
    player.rest(0.5);
    EXPECT_TRUE(hasArrived);
    g_Guide.stopCurGuideStep();
}

TEST_F(InGame, TheBackKeyTakesAQuestionBackDuringTheTutorial) {
    const Guiding guiding;
    g_MessageBox.showYesNo("?");
    player.rest(0.5);
    // The first press answers the question and must not complain. The second finds nothing left to
    // close, so the tutorial refuses it with a toast.
    player.pressBack();
    player.rest(0.5);
    EXPECT_FALSE(g_MessageBox.isAsking());
    EXPECT_EQ(player.toast(), "");
    player.pressBack();
    EXPECT_EQ(player.toast(), "请先完成新手引导");
}

TEST_F(Conversation, EndsOnceAndCallsThePlayerByName) {
    int ends = 0;
    // The second conversation replaces this one before it has ended. Its callback adds 100, so a
    // late call would show up at once in the checks for 0 and 1.
    showGuideTalkWnd(503, [&] { ends += 100; });
    showGuideTalkWnd(501, [&] { ++ends; });
    // Odd lines are spoken from the right by the fairy, even ones from the left by the player. The
    // end is told only after the tap on the fifth line.
    for (int line = 1; line <= 5; ++line) {
        EXPECT_EQ(ends, 0);
        EXPECT_EQ(player.read(line % 2 ? "right/lbName" : "left/lbName"),
                  line % 2 ? "南华仙子" : g_Self->getName());
        if (line == 5) EXPECT_THAT(player.read("lbText"), testing::HasSubstr(g_Self->getName()));
        player.tap("btnTalk");
    }
    EXPECT_EQ(ends, 1);

    expectWarning("invalid guide talkId: 1");
    // An unknown conversation warns and shows no window, yet still reports its end, so that a
    // lesson waiting for it can go on.
    showGuideTalkWnd(1, [&] { ++ends; });
    player.rest(0.2);
    EXPECT_EQ(ends, 2);
    EXPECT_FALSE(showGuideTalkWnd.isShown());
}

TEST_F(InGame, TheBattlesSwitchesAreExplainedOnceWhileItStandsStill) {
    // Sets the level on the client and on the server, so that both agree. Passing over the new
    // functions then keeps their notices out of the way to the battle.
    game.role().game.BaseInfo.Level = g_GameData.BaseInfo.Level = 6;
    passOverNewFunctions();
    const auto fight = [&] {
        travel(player, {"campaign", "chapter", "level", "formation"});
        player.tap("btnStart");
        player.waitForWindow("qyCombatTalkWnd");
        while (player.seesWindow("qyCombatTalkWnd")) player.tap("btnTalk");
        player.rest(0.5);
    };
    fight();
    EXPECT_TRUE(g_CombatSystem->isPaused());
    EXPECT_TRUE(g_Guide.isGuiding());
    EXPECT_TRUE(showGuideTalkWnd.isShown());
    EXPECT_TRUE(showCombat.isShown() && showCombat.wnd()->isVisible()) << "what the fairy speaks of";
    EXPECT_FALSE(player.find("btnPause"));
    // Two explanations, each followed by a tap where the finger points. Afterwards the battle runs
    // again, by itself and at the higher speed.
    player.tapEach({"btnTalk", "btnFunc", "btnTalk", "btnFunc"});
    player.rest(0.5);
    EXPECT_FALSE(g_CombatSystem->isPaused());
    EXPECT_TRUE(g_CombatSystem->isAutoCombat());
    EXPECT_EQ(g_CombatSystem->getSpeed(), COMBAT_SPEED_20);
    // The mark is kept under a key of this role, so another role on the same device still gets the
    // explanation.
    EXPECT_EQ(qyGameCore::Instance().getConfigValue(ofRole("GuideAuto")), "1");
}

TEST_F(Beginner, IsLedBackFromWhatOpensOverTheFairysWords) {
    // Waits until the fairy's window is the first of the visible ones, so that no other lies
    // beneath it. The window opened next then covers her words, and following the finger must
    // close it and leave her on top again.
    pupil.playUntil(
        "a lesson in the city",
        [&] {
            return g_Guide.isGuiding() && showGuideTalkWnd.isShown() &&
                   visibleWindows().front() == showGuideTalkWnd.wnd();
        },
        300);
    showWarPath();
    player.waitFor("the finger", [&] { return player.find("btnFunc"); }, 5);
    player.tap("btnFunc");
    player.waitFor(
        "the same words",
        [&] { return !showWarPath.isShown() && visibleWindows().back() == showGuideTalkWnd.wnd(); }, 5);
}
