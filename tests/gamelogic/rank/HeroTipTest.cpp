/*
 * Opens the tip about a single hero with values made from the player's own hero or written by
 * hand, and checks its controls and texts. The cases go through open, which shows the window and
 * rests half a second before anything is read. Heroes are handed over as generic values, so a case
 * can change or leave out members before the window sees them.
 */
#include "base/data/Json.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/rank/Openers.h"
#include "tests/gamelogic/InGame.h"

namespace {

class HeroTip : public AsVeteran {
protected:
    void open(const Value& hero, bool allowAction = false) {
        showRankTipSingleWnd(hero, allowAction);
        player.rest(0.5);
    }
    // Needs at least one hero in the line-up, since the first is taken without a check.
    static Value ownHero() { return toValue(*g_Self->kHeroHandler->getWorkHeros().front()); }
};

TEST_F(HeroTip, LeadsToTheHeroOnlyFromTheLineUpAndFromLevelSixOn) {
    open(ownHero());
    EXPECT_FALSE(player.find("btnDetail"));
    // One condition is tested at a time: before, the action wasn't allowed, and now it is, but
    // level 5 is one short.
    g_GameData.BaseInfo.Level = 5;
    open(ownHero(), true);
    EXPECT_FALSE(player.find("btnDetail"));
    g_GameData.BaseInfo.Level = 6;
    player.pressBack();
    showFormationWnd();
    open(ownHero(), true);
    player.tap("btnDetail");
    player.waitForWindow("qyHeroDetailWnd");
    EXPECT_FALSE(player.seesWindow("qyRank_TipSingleWnd"));
    // The line-up has to make room for the hero's window, and to come back once that is closed.
    EXPECT_FALSE(showFormationWnd.wnd()->isVisible());
    player.pressBack();
    player.rest(1);
    EXPECT_TRUE(showFormationWnd.wnd()->isVisible());
}

TEST_F(HeroTip, ShowsEachOfTenValuesOnce) {
    HeroEntry hero = *g_Self->kHeroHandler->getWorkHeros().front();
    // Gives each attribute a value of its own, 100 plus its type, so that a type shown in two rows
    // gives the same text twice. The set below would then hold fewer than ten.
    for (AttributeValue& attribute : hero.HeroAttr) attribute.value = 100 + static_cast<int>(attribute.type);
    open(toValue(hero));
    std::set<std::string> values;
    for (int row = 1; row <= 10; ++row) values.insert(player.read(fmt::format("value.{}", row)));
    EXPECT_EQ(values.size(), 10U) << testing::PrintToString(values);
}

TEST_F(HeroTip, ShowsPartnersWhileTheButtonIsHeld) {
    Value hero = ownHero();
    // The partners may be visible only during the hold, so each frame is watched rather than the
    // state afterwards. The hook refers to the local seen and must be taken off before the
    // function returns.
    const auto heldButton = [&](std::string_view control) {
        bool seen = false;
        player.afterEachFrame = [&] { seen |= player.find(control) != nullptr; };
        player.hold("btnPartner", 0.3);
        player.afterEachFrame = {};
        return seen;
    };
    hero.set("PartnerInfo", Value::record({{"PartnerList", Value::list({0, 0, 0})}}));
    open(hero);
    EXPECT_TRUE(heldButton("lbNoPartner"));
    // Places 1 and 3 are filled and 2 is empty, so partner.2 must stay away instead of the third
    // moving up.
    hero.set("PartnerInfo", Value::record({{"PartnerList", Value::list({2001, 0, 2004})}}));
    open(hero);
    EXPECT_TRUE(heldButton("partner.1"));
    EXPECT_TRUE(heldButton("partner.3"));
    EXPECT_FALSE(heldButton("partner.2"));
    EXPECT_FALSE(heldButton("lbNoPartner"));
    // Whoever only taps has two seconds to read them.
    EXPECT_TRUE(player.find("partners"));
    player.rest(2);
    EXPECT_FALSE(player.find("partners"));
}

TEST_F(HeroTip, StandsUpToWhatItDoesNotKnow) {
    open({});
    EXPECT_FALSE(player.seesWindow("qyRank_TipSingleWnd"));
    // Has to come before the next window opens, as that hero has an unknown template and the same
    // skill six times over. The window must open all the same and show the fight value it was
    // given.
    allowWarnings();
    open(*readJson(R"({"HeroBaseInfo": {"TemplateId": 99999, "FV": 7}, "SkillList":
        [{"SkillId": 1}, {"SkillId": 1}, {"SkillId": 1}, {"SkillId": 1}, {"SkillId": 1}, {"SkillId": 1}]})"));
    EXPECT_TRUE(player.seesWindow("qyRank_TipSingleWnd"));
    EXPECT_EQ(player.read("dgFightValue"), "7");
}

}  // namespace
