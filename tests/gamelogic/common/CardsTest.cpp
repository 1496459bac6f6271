/*
 * Puts the small shared widgets into the empty scene of the fixture, fills them with data and
 * reads their labels, sprites and stars back by part name. Several tests call the same widget a
 * second time with nothing, with an unknown id or with another kind, to pin down what then stays
 * and what starts anew.
 */
#include "gamebase/widget/StarRow.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyCount_Item.h"
#include "gamelogic/common/qyHeroCard.h"
#include "gamelogic/common/qyPopTip.h"
#include "tables/hero/qyHeroTable.h"
#include "tests/Warnings.h"
#include "tests/gamelogic/common/CommonFixture.h"

namespace {

using CardsTest = CommonTest;

TEST_F(CardsTest, APlayerCardFillsThePartsThatItHas) {
    allowWarnings("no avatar 0");
    const auto layout = engine::Layout::parse(
        R"(<layout><player name="whole"/><node name="few"><digits name="lbLevel"/></node></layout>)", "test");
    scene->addChild(layout->build());
    const Value player = json(R"({"RoleName": "玄德", "Level": 32, "HeadBorderId": 999999, "OfficeId": 1001,
                 "ServerId": 20012})");
    // The second pass hands over a null Value and expects the same texts, so showPlayer without
    // data leaves the card as it was. The node "few" has only lbLevel and must be filled all the
    // same. It is a digits label, hence "32" without the suffix.
    for (const Value& told : {player, Value()}) {
        showPlayer(*scene->find("whole"), told);
        showPlayer(*scene->find("few"), told);
        EXPECT_EQ(textOf("whole.lbName"), "玄德");
        EXPECT_EQ(textOf("whole.lbLevel"), "32级");
        EXPECT_EQ(textOf("whole.lbVip"), "");
        EXPECT_EQ(textOf("whole.lbServer"), "S-12");
        EXPECT_TRUE(isSeen("whole.office"));
        EXPECT_EQ(textOf("few.lbLevel"), "32");
    }
    // No office has this id, so its name stays empty, but the picture still follows OfficeQuality:
    // 3 gives office_3.png.
    showPlayer(*scene->find("whole"), json(R"({"OfficeId": 999999, "OfficeQuality": 3})"));
    EXPECT_EQ(scene->find("whole")->find<Sprite>("spriteOffice")->path(), "image/office/office_3.png");
    EXPECT_EQ(textOf("whole.lbOffice"), "");
}

TEST_F(CardsTest, AnAwakenedHeroIsRarer) {
    expectWarning("There is no hero -1");
    auto* card = addNew<qyHeroCard>(*scene);
    card->refresh({.TemplateId = 2002, .Level = 40, .Star = 5, .AwakeLevel = 1});
    // An unknown hero only logs the warning, and the card keeps the hero from the line before, of
    // whom all checks below speak.
    card->refresh(-1);
    // AwakeLevel 1 puts the picture one step above the rarity in the table.
    EXPECT_THAT(card->part<Sprite>("spriteRarity").path(),
                testing::EndsWith(fmt::format("rarity{}.png", g_HeroTable.getHeroRarity(2002) + 1)));
    EXPECT_EQ(textOf("lbHeroName"), "觉醒·关羽");
    EXPECT_EQ(textOf("lbHeroLevel"), "40级");
    EXPECT_EQ(card->part<StarRow>("nodeStar").stars(), 5);
}

TEST_F(CardsTest, ACountRowTellsWhichStarIsHeld) {
    std::vector<std::pair<int, bool>> told;
    addNew<qyCount_Item>(*scene)->onStar([&](int star, bool held) { told.emplace_back(star, held); });
    // One tap makes two calls: true when the finger comes down, false when it lifts.
    tapOn("star.5");
    EXPECT_THAT(told, testing::ElementsAre(std::pair(5, true), std::pair(5, false)));
}

TEST_F(CardsTest, APopTipShowsUntilItHasOnceStoodItsTime) {
    const auto tip = createPopTip();
    tip->show(EPopTip::Hero_Up, *scene, {100, 160});
    runSeconds(2);
    // Showing the tip again restarts its time: the text still stands 2.9 s later, 4.9 s after the
    // first show, and is gone after 3.1 s.
    tip->show(EPopTip::God_Up, *scene, {100, 160}, -1, "按住");
    runSeconds(2.9);
    EXPECT_TRUE(isSeen("txt"));
    runSeconds(0.2);
    EXPECT_FALSE(tip->parent());

    // The tip has left the scene but the test still owns it, so it can be shown again.
    tip->show(EPopTip::God_Up, *scene, {});
    EXPECT_FALSE(isSeen("txt"));
    tip->show(EPopTip::Hero_Up, *scene, {});
    EXPECT_EQ(textOf("txt"), "按住");
}

}  // namespace
