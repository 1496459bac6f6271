/*
 * Opens the shared windows (awards, count choice, rules, success effects, questions) through their
 * openers and checks what they show and for how long. Time passes only through runSeconds, so most
 * tests are a chain of waits in which each check depends on the seconds added up before it. Many
 * show the same window twice, to see that the second call replaces the first one's content and
 * restarts its time.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/widget/Counter.h"
#include "gamebase/widget/qyAttributeLine.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamebase/window/RowList.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamelogic/common/AwardDelay.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyAwardPreviewPop.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/crossserver/ECSRuleTab.h"
#include "gamelogic/crossserver/Openers.h"
#include "tables/common/EChengGongFX.h"
#include "tests/Warnings.h"
#include "tests/gamelogic/common/CommonFixture.h"

namespace {

using enum ECommonAwardType;
using testing::ElementsAre;

struct CommonWndTest : CommonTest {
    // Hidden icons may remain in the row from an earlier show, so only the visible ones are
    // counted.
    std::vector<std::string> shownCounts(std::string_view awards = "awards") const {
        std::vector<std::string> counts;
        const Node* row = scene->find(awards);
        for (const NodePtr& icon : row->children()) {
            if (icon->isVisible()) counts.push_back(icon->find<DigitLabel>("lbNum")->text());
        }
        return counts;
    }
};

TEST_F(CommonWndTest, AFewAwardsShowOneAfterTheOther) {
    showAwardWnd(std::vector<Award>{{Gold, 0, 100}, {Item, 2030001, 2}});
    runSeconds(0.1);
    EXPECT_THAT(shownCounts(), ElementsAre("100", "2"));
    runSeconds(0.9);
    // The second show takes the place of the first. Seven awards fill the five icons, and "+2"
    // tells of the rest.
    showAwardWnd(std::vector<Award>(7, {Gold, 0, 5}));
    runSeconds(0.1);
    EXPECT_THAT(shownCounts(), ElementsAre("5", "5", "5", "5", "5"));
    EXPECT_TRUE(Traveller::seesText("+2"));
    runSeconds(2.2);
    // The time runs from the second show: the window still stands after 2.3 s and is gone after
    // 2.6 s.
    EXPECT_EQ(visibleWindows().size(), 1u);
    runSeconds(0.3);
    EXPECT_TRUE(visibleWindows().empty());

    // The delay is read when the window is asked for, so setting it back to 0 at once changes
    // nothing for this one. It is still unseen after 1.9 s and fully there after 2.2 s.
    g_AwardShowDelayTime = 2;
    showAwardWnd(std::vector<Award>{{Gold, 0, 7}});
    g_AwardShowDelayTime = 0;
    runSeconds(1.9);
    EXPECT_EQ(scene->find("layerBg")->opacity(), 0);
    EXPECT_TRUE(shownCounts().empty()) << "no unseen icon takes touches";
    runSeconds(0.3);
    EXPECT_EQ(scene->find("layerBg")->opacity(), 255);
}

TEST_F(CommonWndTest, AwardsMakeWayForTheNextTouchWhichCountsAllTheSame) {
    int taps = 0;
    auto* below = addNew<Control>(*scene);
    // Covers the whole frame under the award window, so it counts the touches that the window lets
    // through.
    below->setContentSize(stage.frameSize());
    below->onTap([&] { ++taps; });
    const auto tap = [&] {
        stage.touch(engine::TouchPhase::Began, {100, 100});
        stage.touch(engine::TouchPhase::Ended, {100, 100});
    };
    showAwardWnd(std::vector<Award>{{Gold, 0, 100}});
    runSeconds(0.2);
    tap();  // still meant for what brought them
    runSeconds(0.4);
    EXPECT_EQ(scene->find("layerBg")->opacity(), 255);
    // The tap at 0.2 s left the window standing. This one at 0.6 s closes it within 0.3 s, long
    // before its own time is over, and both reach the control below.
    tap();
    runSeconds(0.3);
    EXPECT_TRUE(visibleWindows().empty());
    EXPECT_EQ(taps, 2);
}

TEST_F(CommonWndTest, HandsOnTheChosenCount) {
    int chosen = -1;
    const auto choose = [&](Value start) {
        showCountSelcetWnd(start, [&](const Value& count) { chosen = count.integer(); });
    };
    // The box shows the 0 that it was given, yet confirming hands on 1, the least that can be
    // chosen.
    choose(0);
    EXPECT_EQ(scene->find<EditBox>("edCount")->text(), "0");
    tapOn("btnSure");
    EXPECT_EQ(chosen, 1);
    choose(41);
    tapOn("btnPlus");
    tapOn("btnSure");
    EXPECT_EQ(chosen, 42);
    choose(5);
    // Closing doesn't call back, so the 42 of the last choice remains.
    tapOn("btnClose");
    EXPECT_EQ(chosen, 42);
}

TEST_F(CommonWndTest, EveryRuleHasItsText) {
    expectWarning(": unknown");
    for (const char* rule : {"World", "Arena", "WorldBoss", "OsRank", "WarApply", "ArtifactWheel"}) {
        showRuleWnd(rule);
        // The size is in bytes, and a Chinese character takes three in UTF-8, so 30 is about ten
        // characters.
        EXPECT_GT(scene->find<Label>("detail")->text().size(), 30u) << rule;
    }
    const std::string last = scene->find<Label>("detail")->text();
    // An unknown rule logs the warning and leaves the text of the last known one.
    showRuleWnd("unknown");
    EXPECT_EQ(scene->find<Label>("detail")->text(), last);
}

TEST_F(CommonWndTest, TheWorldBossShowsItsBestFiveBandsAndTheKill) {
    showRuleWorldBossWnd();
    EXPECT_EQ(scene->find("band.5")->find<Label>("lbPlaces")->text(), "6-10");
    EXPECT_THAT(shownCounts(), ElementsAre("50", "100", "500000", "688"));
    EXPECT_THAT(shownCounts("killAward"), ElementsAre("100", "88"));
}

TEST_F(CommonWndTest, ATabWindowShowsThePageOfItsTab) {
    auto* wnd = static_cast<qyTabWnd*>(showCSRuleWnd(ECSRuleTab::Ladder));
    // Reads the page that is visible now; the others may stay in the tree, hidden.
    const auto seenRule = [wnd] {
        for (const NodePtr& page : wnd->part("page").children())
            if (page->isVisible()) return page->find<Label>("detail")->text();
        return std::string();
    };
    EXPECT_EQ(seenRule(), getStringTable(15006));
    tapOn("tab1");
    // This page puts a heading and an empty line before its rule, hence only the start is
    // compared.
    EXPECT_THAT(seenRule(), testing::StartsWith(getStringTable(11390) + "\n\n"));
    tapOn("tab2");
    // Opened without a tab while the last one is shown, the window goes back to tab 1. The pointer
    // still holds, as the same window is used again.
    showCSRuleWnd();
    EXPECT_EQ(wnd->currTab(), 1);
}

TEST_F(CommonWndTest, EverySuccessHasItsOwnWords) {
    showEffectUIPlayWnd(EChengGongFX::Shengji);
    EXPECT_EQ(textOf("lbYellowTop"), getStringTable(11907));
    runSeconds(1);
    showEffectUIPlayWnd(EChengGongFX::Wukong);
    EXPECT_EQ(textOf("lbYellowTop"), getStringTable(11912));
    // Counted from the second effect, which restarted the time: still there after 2.4 s, gone
    // after 2.6 s.
    runSeconds(2.4);
    EXPECT_EQ(visibleWindows().size(), 1u);
    runSeconds(0.2);
    EXPECT_TRUE(visibleWindows().empty());
}

TEST_F(CommonWndTest, AQuestionEndsWithItsScene) {
    stage.runScene(make<Node>());
    g_MessageBox.showYesNo("?");
    // The question was asked over another scene. Coming back must leave neither the question nor
    // its window.
    stage.runScene(scene);
    runSeconds(0.1);
    EXPECT_FALSE(g_MessageBox.isAsking());
    EXPECT_TRUE(visibleWindows().empty());
}

TEST_F(CommonWndTest, PreviewsAndAttributeLinesAreAsWideAsWhatTheyShow) {
    qyAwardPreviewPop preview;
    preview.refresh({{Gold, 0, 1}, {Diamond, 0, 2}});
    // Two icons give 240 and none gives 20, so each icon adds 110 to a margin of 20.
    EXPECT_EQ(preview.contentSize(), (Size{240, 120}));
    preview.refresh({});
    EXPECT_EQ(preview.contentSize(), (Size{20, 120}));

    qyAttributeLine line;
    const float plain = line.refresh("物攻 +120");
    // A short text in between shrinks the line, so the width checked next can't be a leftover. The
    // colour tags must add nothing to it.
    line.refresh("短");
    EXPECT_EQ(line.refresh("物攻 [color=0x61E23E]+120[/color]"), plain);
    EXPECT_NEAR(line.contentSize().width, plain, 2);
    EXPECT_EQ(line.contentSize().height, 30);
}

}  // namespace
