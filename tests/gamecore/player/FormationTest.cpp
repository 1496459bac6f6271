/*
 * Checks how a line-up is edited, recognised as a shape, taken over from the server and turned
 * into bonuses. Cells 1 to 9 hold fighters and cell 10 is a support place; the same replace call
 * fills both. techId follows the changes of the fighters and is 0 when they make no known shape.
 * Support places open with the player's level, while their bonus also rests on TechList and the
 * hero's FV.
 */
#include "gamecore/player/formation/Events.h"
#include "gamecore/player/formation/qyFormation.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using testing::ElementsAre;

class Formation : public PlayerTest {
protected:
    Formation() {
        enter(R"({"HeroList": [{"HeroBaseInfo": {"TemplateId": 2001}}, {"HeroBaseInfo": {"TemplateId": 2002}},
                               {"HeroBaseInfo": {"TemplateId": 2003}}, {"HeroBaseInfo": {"TemplateId": 2004}},
                               {"HeroBaseInfo": {"TemplateId": 3001, "FV": 1000}}]})");
    }
    qyFormation& formation() { return *g_Self->kFormation; }
};

TEST_F(Formation, TakesTheShapeOfFiveFightersAndNoMore) {
    formation().replaceSlots({{2, 2001}, {4, 2002}, {5, 2003}, {6, 2004}});
    EXPECT_EQ(formation().techId, 0) << "one is missing";
    formation().replace(8, 3001);
    EXPECT_EQ(formation().techId, 2001);
    formation().replace(9, 5555);
    EXPECT_EQ(formation().techId, 0) << "six cells are taken, whoever stands there";
    formation().removeHero(5555);
    EXPECT_EQ(formation().techId, 2001);
    formation().exchange(8, 9, 3001);
    EXPECT_EQ(formation().at(8), 0);
    EXPECT_EQ(formation().at(9), 3001);
    EXPECT_EQ(formation().techId, 0);
    // 2001 stands on cell 2, so the lowest cell is not what makes a hero the first.
    EXPECT_EQ(formation().getFirstHeroId(), 3001);
    formation().replace(3, 3001);
    EXPECT_EQ(formation().at(9), 0) << "a hero stands in one place";
    // Neither 13 nor 0 is a cell here: both calls are ignored, and 2001 keeps cell 2 ahead of 3001
    // on 3.
    formation().replace(13, 2001);
    formation().exchange(0, 2, 2001);
    EXPECT_THAT(formation().getWorkingHeroIds(), ElementsAre(2001, 3001, 2002, 2003, 2004));
}

TEST_F(Formation, FindsEmptyCells) {
    EXPECT_EQ(formation().getEmptyPosIndex(), 2) << "the first cell is the last resort";
    EXPECT_EQ(formation().getEmptyFormationPosIndex(2006), 3);
    // replaceSlots lets one id fill several cells, which is enough where only taken or free
    // counts. Cell 4 is then the first free one, but shape 2006 doesn't use it and falls back to
    // 1.
    formation().replaceSlots({{2, 1}, {3, 1}, {5, 1}, {7, 1}, {9, 1}});
    EXPECT_EQ(formation().getEmptyPosIndex(), 4);
    EXPECT_EQ(formation().getEmptyFormationPosIndex(2006), 1);
}

TEST_F(Formation, TakesOverWhatTheServerSaved) {
    listen(qyGameEvent::Event_Update_Formation);
    // A local change raises no Event_Update_Formation: the two events heard come from the two
    // answers.
    formation().replace(1, 2001);
    for (const char* saved : {R"({"TechId": 2003, "Layout": [0, 2002], "FV": 77})", R"({"FV": 5})"}) {
        formation().updateServerFormation(json(saved), json(R"({"GodId": 4})"));
    }
    EXPECT_EQ(heard.size(), 2u);
    // Layout starts with cell 1, so the first answer put 2002 here. The second has no Layout, and
    // that clears the cells rather than keeping them.
    EXPECT_EQ(formation().at(2), 0);
    EXPECT_EQ(formation().getCombatPower(), 5);
    EXPECT_EQ(g_GameData.GodInfo.GodId, 4);
    formation().updateServerFormation({}, {});
    EXPECT_EQ(g_GameData.GodInfo.GodId, 4) << "the answer to a line-up may leave it out";
}

TEST_F(Formation, CountsFightersOfOneCountry) {
    // The split by country decides: five of one give 4, four give 3, three and two give 2, three
    // alone give 1. Ids that name no hero count for no country.
    const std::pair<std::vector<int>, int> cases[] = {
        {{2001, 2002, 2003, 2004, 2014}, 4},
        {{2001, 2002, 2003, 2004, 1001}, 3},
        {{2001, 2002, 2003, 1001, 1002}, 2},
        {{2001, 2002, 2003, 1001, 3001}, 1},
        {{2001, 2002, 1001, 1002, 3001}, 0},
        {{0, 99999}, 0},
        {{}, 0},
    };
    for (const auto& [heroes, tier] : cases) EXPECT_EQ(qyFormation::getCountryPropertyCombat(heroes), tier);
}

TEST_F(Formation, OpensItsSupportSlotsByTech) {
    const auto open = [](int level) { return fmt::format(R"({{"BaseInfo": {{"Level": {}}}}})", level); };
    g_GameData.storeAll(json(open(29)));
    g_GameData.store("TechList", json(R"([{"TechId": 4001, "Level": 50}])"));
    EXPECT_FALSE(formation().hasEmptyParter());
    EXPECT_EQ(formation().getPartPropertyAdd(EParterAttrType::Attack), "攻击援助位未开启");

    g_GameData.storeAll(json(open(30)));
    EXPECT_EQ(formation().getEmptyParterCount(), 1);
    formation().replace(10, 3001);
    EXPECT_FALSE(formation().hasEmptyParter());
    EXPECT_TRUE(formation().isPartner(3001));
    EXPECT_FALSE(formation().isWorking(3001));
    // 1000 * (0.02 + 50 * 0.0002)
    EXPECT_TRUE(formation().getPartPropertyAdd(EParterAttrType::Attack).starts_with("全队攻击+30  ("));
}

TEST_F(Formation, DescribesItsBonuses) {
    const auto one = getFormationDesc(2001, 3);
    EXPECT_EQ(one->bonus1, "+26暴击");
    EXPECT_EQ(one->bonus2, "");
    EXPECT_EQ(getFormationDesc(2006, 1)->bonus2, "+28破击");
    // An unknown shape has no description, so the result must be tested before it is followed.
    EXPECT_FALSE(getFormationDesc(1, 1));
}

}  // namespace
