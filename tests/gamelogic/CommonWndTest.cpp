/*
 * Checks shared windows and the item icon in a main scene that runs on the game's own tables. The
 * fixture creates the scene for each test and frees it afterwards, while the tables are loaded
 * once and kept. The tests open windows through g_MainScene, let time run or tap, and then read
 * the labels that the scene shows.
 */
#include "gamebase/widget/Counter.h"
#include "gamebase/widget/StarRow.h"
#include "gamebase/window/RowList.h"
#include "gamelogic/common/AwardDelay.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/qyMainScene.h"
#include "tests/gamebase/GameFixture.h"
#include "tests/gamecore/DesignData.h"

namespace {

using enum ECommonAwardType;
using testing::ElementsAre;

/// Windows in the main scene, over the game's own tables.
struct CommonWndTest : GameTest {
    CommonWndTest() {
        // Kept in a global, so the tests that follow find the tables already there.
        if (!g_DataConfig) g_DataConfig = std::make_unique<qyDataConfig>();
        scene = qyMainScene::create();
        stage.runScene(scene);
    }
    ~CommonWndTest() override {
        g_MainScene->free();
        g_MainScene.reset();
    }
    std::vector<std::string> shownCounts() const {
        std::vector<std::string> counts;
        const Node* row = scene->find("awards");
        for (const NodePtr& icon : row->children()) {
            // Hidden icons are left out, so the list holds just what the player sees, in the order
            // of the row.
            if (icon->isVisible()) counts.push_back(icon->find<DigitLabel>("lbNum")->text());
        }
        return counts;
    }
};

TEST_F(CommonWndTest, AnIconShowsNothingOfWhatItWasBefore) {
    qyItem icon;
    HeroEntry::Base hero{.TemplateId = 2002, .Level = 30, .Star = 3};
    icon.refreshHero(hero, true);
    EXPECT_EQ(icon.part<DigitLabel>("lbLv").text(), "30");
    EXPECT_EQ(icon.part<StarRow>("nodeStar").stars(), 3);
    EXPECT_TRUE(icon.part("spriteRarity").isVisible());

    // The same icon goes from a hero to fragments: level, stars and rarity must be gone, not
    // merely covered.
    icon.refreshAward({HeroFrag, 4001, 12});
    EXPECT_EQ(icon.part<DigitLabel>("lbNum").text(), "12");
    EXPECT_EQ(icon.part<Label>("lbName").text(), "吕布");
    EXPECT_TRUE(icon.part("spriteFrag").isVisible());
    EXPECT_EQ(icon.part<DigitLabel>("lbLv").text(), "");
    EXPECT_EQ(icon.part<StarRow>("nodeStar").stars(), 0);
    EXPECT_FALSE(icon.part("spriteRarity").isVisible());

    icon.refreshAward({Hero, 4001, 1}, {.name = false});
    EXPECT_EQ(icon.part<DigitLabel>("lbNum").text(), "") << "heroes aren't counted";
    icon.refreshSkill({.SkillId = 20021, .Level = 0});
    EXPECT_TRUE(icon.part("spriteIcon").isGrey());
    icon.refreshOther("image/main/add.png");
    EXPECT_FALSE(icon.part("spriteIcon").isGrey());
    EXPECT_EQ(icon.part<Label>("lbSkillLv").text(), "");
}

TEST_F(CommonWndTest, AFewAwardsShowOneAfterTheOther) {
    g_MainScene->showAwardWnd(std::vector<Award>{{Gold, 0, 100}, {Item, 2030001, 2}});
    runSeconds(0.1);
    EXPECT_THAT(shownCounts(), ElementsAre("100", "2"));
    runSeconds(0.9);
    // Of seven awards, five are shown at this moment.
    g_MainScene->showAwardWnd(std::vector<Award>(7, {Gold, 0, 5}));
    runSeconds(0.1);
    EXPECT_THAT(shownCounts(), ElementsAre("5", "5", "5", "5", "5"));
    // The window is still there 2.3 seconds after it came up, and gone after 2.6.
    runSeconds(2.2);
    EXPECT_EQ(visibleWindows().size(), 1u);
    runSeconds(0.3);
    EXPECT_TRUE(visibleWindows().empty());

    // The delay is set back before any time runs, so it has to be read as the window is asked for.
    // After 1.9 seconds the ground is still clear, after 2.2 it is there.
    g_AwardShowDelayTime = 2;
    g_MainScene->showAwardWnd(std::vector<Award>{{Gold, 0, 7}});
    g_AwardShowDelayTime = 0;
    runSeconds(1.9);
    EXPECT_EQ(scene->find("layerBg")->opacity(), 0);
    runSeconds(0.3);
    EXPECT_EQ(scene->find("layerBg")->opacity(), 255);
}

TEST_F(CommonWndTest, HandsOnTheChosenCount) {
    int chosen = -1;
    const auto choose = [&](Value start) {
        g_MainScene->showCountSelcetWnd(start, [&](const Value& count) { chosen = count.integer(); });
    };
    choose(0);
    EXPECT_EQ(scene->find<EditBox>("edCount")->text(), "0");
    tapOn("btnSure");
    // A start of 0 is shown as it is, but at least 1 is handed on.
    EXPECT_EQ(chosen, 1);
    choose(41);
    tapOn("btnPlus");
    tapOn("btnSure");
    EXPECT_EQ(chosen, 42);
    choose(5);
    tapOn("btnClose");
    // Closing doesn't call back, so the 42 from before remains.
    EXPECT_EQ(chosen, 42);
}

TEST_F(CommonWndTest, EveryRuleHasItsText) {
    for (const char* rule : {"World", "Arena", "WorldBoss", "OsRank", "WarApply", "ArtifactWheel"}) {
        g_MainScene->showRuleWnd(rule);
        // The size is in bytes, and a Chinese character takes three in UTF-8, so this asks for
        // more than ten of them.
        EXPECT_GT(scene->find<Label>("detail")->text().size(), 30u) << rule;
    }
    const std::string last = scene->find<Label>("detail")->text();
    // A rule that isn't known leaves the text of the last one.
    g_MainScene->showRuleWnd("unknown");
    EXPECT_EQ(scene->find<Label>("detail")->text(), last);
}

}  // namespace
