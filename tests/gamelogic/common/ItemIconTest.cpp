/*
 * Shows awards, heroes, skills and boxes in one kind of icon and checks its parts and what a touch
 * on it brings: a tip, a window or nothing. An icon is refreshed again and again for different
 * things, so each refresh must clear what the last one set. The fixture keeps one cell in the
 * scene that starts with five gold. Tests press and lift on it by hand where the tip has to be
 * seen while the finger rests, and use a plain tap elsewhere.
 */
#include "gamebase/widget/StarRow.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/Openers.h"
#include "tables/bag/qyItemTable.h"
#include "tests/gamelogic/common/CommonFixture.h"

namespace {

using enum ECommonAwardType;
using engine::TouchPhase;
using testing::ElementsAre;
using testing::IsEmpty;

struct ItemIconTest : CommonTest {
    ItemIconTest() {
        cell.setPosition(600, 300);
        cell.refreshAward({Gold, 0, 5});
    }
    void press() { stage.touch(TouchPhase::Began, finger()); }
    void lift() { stage.touch(TouchPhase::Ended, finger()); }
    // Worked out anew at each call, so the finger follows the cell when a test moves it.
    Vec2 finger() const { return cell.toWorld({55, 55}); }

    qyItem& cell = *addNew<qyItem>(*scene);
};

TEST_F(ItemIconTest, AnIconShowsNothingOfWhatItWasBefore) {
    qyItem icon;
    HeroEntry::Base hero{.TemplateId = 2002, .Level = 30, .Star = 3};
    icon.refreshHero(hero, true);
    EXPECT_EQ(icon.part<DigitLabel>("lbLv").text(), "30");
    EXPECT_EQ(icon.part<StarRow>("nodeStar").stars(), 3);
    EXPECT_TRUE(icon.part("spriteRarity").isVisible());

    // A fragment goes by the name of its hero. Level, stars and rarity of the hero shown before
    // must be gone.
    icon.refreshAward({HeroFrag, 4001, 12});
    EXPECT_EQ(icon.part<DigitLabel>("lbNum").text(), "12");
    EXPECT_EQ(icon.part<Label>("lbName").text(), "吕布");
    EXPECT_TRUE(icon.part("spriteFrag").isVisible());
    EXPECT_EQ(icon.part<DigitLabel>("lbLv").text(), "");
    EXPECT_EQ(icon.part<StarRow>("nodeStar").stars(), 0);
    EXPECT_FALSE(icon.part("spriteRarity").isVisible());

    // The glow is an extra child of the root, so the count of children tells whether it is there
    // and whether the next refresh took it away.
    const std::size_t parts = icon.root().children().size();
    icon.refreshAward({Hero, 4001, 1}, {.glow = true});
    EXPECT_EQ(icon.root().children().size(), parts + 1);
    icon.refreshAward({Hero, 4001, 1}, {.name = false});
    EXPECT_EQ(icon.root().children().size(), parts) << "the glow is gone";
    EXPECT_EQ(icon.part<DigitLabel>("lbNum").text(), "") << "heroes aren't counted";
    // A skill of level 0 is grey. The grey belongs to the sprite, so the next refresh has to lift
    // it.
    icon.refreshSkill({.SkillId = 20021, .Level = 0});
    EXPECT_TRUE(icon.part("spriteIcon").isGrey());
    icon.refreshOther("image/main/add.png");
    EXPECT_FALSE(icon.part("spriteIcon").isGrey());
    EXPECT_EQ(icon.part<Label>("lbSkillLv").text(), "");
}

TEST_F(ItemIconTest, TheTipStaysBesideTheFingerAndOnTheScreen) {
    g_GameData.Wealth.set(Gold, 1234);
    // The middle and two opposite corners. At {1370, 610} the finger is at {1425, 665}, only 55
    // from both edges of the 1480 by 720 screen, so the tip has to move to the other side.
    for (const Vec2 place : {Vec2{600, 300}, Vec2{0, 0}, Vec2{1370, 610}}) {
        cell.setPosition(place);
        press();
        // Stops the test here if there is no tip, since its box is read through the pointer below.
        ASSERT_TRUE(isSeen("tip"));
        EXPECT_EQ(textOf("lbTipFact"), "拥有：1234");
        const Rect tip = scene->find("tip")->boundingBox();
        EXPECT_FALSE(tip.contains(finger()));
        EXPECT_TRUE(tip.left() >= 0 && tip.right() <= 1480 && tip.bottom() >= 0 && tip.top() <= 720);
        lift();
        EXPECT_FALSE(isSeen("tip"));
    }
}

TEST_F(ItemIconTest, EachKindHasItsTip) {
    cell.refreshHero({.TemplateId = 2002, .Level = 30});
    press();
    EXPECT_EQ(textOf("lbTipName"), "关羽");
    EXPECT_EQ(textOf("lbTipFact"), "30级");
    lift();
    // Throws away the notes made so far, so that the last check sees only the three taps.
    opened();

    cell.refreshSkill({.SkillId = 20021, .Level = 3});
    tap(finger());
    cell.refreshEquip({});
    tap(finger());
    cell.refreshOther("image/main/add.png");
    tap(finger());
    // Three taps, two notes: a plain picture has nothing to tell.
    EXPECT_THAT(opened(), ElementsAre("showSkillTip 20021 3", "showEquipTipsWnd"));
}

TEST_F(ItemIconTest, InAListATapBringsTheTipAndADragNone) {
    showAwardMuchWnd(std::vector<Award>(40, {Gold, 0, 5}));
    opened();
    const Vec2 icon = middleOf("list.icon");
    // The finger ends where it began, but the 30 in between make it a drag.
    drag({icon, icon - Vec2{0, 30}, icon});
    EXPECT_THAT(opened(), IsEmpty());
    runSeconds(1);
    tapOn("list.icon");
    EXPECT_TRUE(isSeen("tip"));
    tapOn("tip");
    EXPECT_FALSE(isSeen("tip"));
    EXPECT_TRUE(isSeen("list")) << "the tap that closes the tip goes no further";
}

TEST_F(ItemIconTest, AMissingThingTellsWhereToGetIt) {
    cell.setShowGetWay(2030001);
    tap(finger());
    // Closed so that the next tap reaches the cell and not the window.
    showGetWayWnd.hide();
    cell.setShowGetWay(2002, EGetWayType::Hero);
    tap(finger());
    showHeroGetWay.hide();
    // An id of 0 turns it off again, hence no third window.
    cell.setShowGetWay(0);
    tap(finger());
    EXPECT_THAT(opened(), ElementsAre("showGetWayWnd 2030001", "showHeroGetWay 2002"));
}

TEST_F(ItemIconTest, SomeBoxesShowTheirContentsEvenWithoutTips) {
    // Without tips a tap on gold opens nothing, while this item still opens its contents.
    cell.setNeedTip(false);
    tap(finger());
    cell.refreshAward({Item, 3062471, 1});
    tap(finger());
    EXPECT_THAT(opened(), ElementsAre("showBoxPreViewWnd"));
    EXPECT_EQ(textOf("lbTitle"), g_ItemTable.getOrEmpty(3062471).name.text);
}

TEST_F(ItemIconTest, SuchABoxShowsItsContentsAlsoWhereItIsAMissingMaterial) {
    cell.refreshAward({Item, 3062471, 1});
    // The tap now has two possible meanings, the way to get the item and its contents; the
    // contents must be among what opens.
    cell.setShowGetWay(3062471);
    tap(finger());
    EXPECT_THAT(opened(), testing::Contains("showBoxPreViewWnd"));
}

TEST_F(ItemIconTest, ABoxShowsHeroesFirst) {
    qyItemRecord pack;
    // The middle entry holds no award and gets no row, so two of three remain. The fragment comes
    // last here but first in the grid.
    pack.box = {{0, 0, Award{Gold, 0, 9}}, {-1, 1, {}}, {0, 0, Award{HeroFrag, 4001, 3}}};
    RowList& grid = showBoxPreViewWnd(&std::as_const(pack))->list();
    ASSERT_EQ(grid.count(), 2);
    EXPECT_EQ(grid.rowOf(0)->part<Label>("lbName").text(), "吕布");
    EXPECT_EQ(grid.rowOf(1)->part<DigitLabel>("lbNum").text(), "9");
}

}  // namespace
