/*
 * Checks what the player's possessions allow: bag tabs and their order, work at the smith, labels
 * of a line-up, atlas and soul hall, formations, gods, head borders and random names. Most tests
 * sign in with a small game record through enter() and then ask a handler or helper about it.
 * Since enter() replaces both the game data and the role, handlers must be fetched after it, and
 * data stored by hand must follow it. Many cases change one value at a time, so that a different
 * answer has one cause.
 */
#include "base/text/qyLanguage.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/hero/qyHeroHelper.h"
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"
#include "gamecore/player/role/HeadBorders.h"
#include "gamecore/player/role/qyNameHelper.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Possessions : public PlayerTest {
protected:
    // Reduces a list of pointers to its template ids, so that a failed comparison shows which
    // things came in which order.
    template <class List>
    static std::vector<int> templates(const List& things) {
        std::vector<int> ids;
        for (const auto* thing : things) ids.push_back(thing->TemplateId);
        return ids;
    }
    static EquipEntry piece(std::string_view written) { return readAs<EquipEntry>(json(written)); }
};

TEST_F(Possessions, LieInTheBagByKind) {
    enter(
        R"({"BagItemList": [{"TemplateId": 3020100}, {"TemplateId": 1301002}, {"TemplateId": 2020301}, {"TemplateId": 1302002},
                              {"TemplateId": 3020101}, {"TemplateId": 2030301}, {"TemplateId": 1301001}, {"TemplateId": 2040401},
                              {"TemplateId": 5}]})");
    const qyBagItemHandler& bag = *g_Self->kBagItemHandler;
    EXPECT_THAT(templates(bag.getBagByType(EItemTab::Consumables)), ElementsAre(2040401, 2030301, 2020301));
    // Not simply the order of ids: 1302002 comes before both gems starting with 1301, but of those
    // two the lower id comes first.
    EXPECT_THAT(templates(bag.getBagByType(EItemTab::Gemstone)), ElementsAre(1302002, 1301001, 1301002));
    EXPECT_THAT(templates(bag.getBagByType(EItemTab::GiftBag)), ElementsAre(3020101, 3020100));
    EXPECT_EQ(bag.getBagByType(EItemTab::All).size(), 8u) << "what no table knows isn't shown";
    // Of the three gems the two ending in 002 have this shape.
    EXPECT_THAT(templates(bag.getGemsAtType(EGemShape::Water)), ElementsAre(1302002, 1301002));
}

TEST_F(Possessions, ListEquipmentBetweenItsFragments) {
    // The levels and ids oppose the qualities: the piece of quality 2 has level 9 and comes first
    // here, yet must be listed after those of quality 4 and 3.
    enter(R"({"BagEquipList": [{"EquipId": 1, "TemplateId": 1020101, "Quality": 2, "Level": 9},
                               {"EquipId": 2, "TemplateId": 1020301, "Quality": 3},
                               {"EquipId": 3, "TemplateId": 1040101, "Quality": 4}],
              "EquipFragList": [{"TemplateId": 1040101, "Count": 39}, {"TemplateId": 1020102, "Count": 20}]})");
    const auto rows = [](EEquipTab tab) {
        // A row holds either a piece or fragments, and an empty equip marks the second kind.
        // Turning both into text lets one list be compared.
        std::vector<std::string> found;
        for (const auto& row : g_Self->kBagEquipHandler->getEquipList(tab))
            found.push_back(row.equip ? row.equip->id().text()
                                      : fmt::format("{} fragments", row.frag->Count));
        return found;
    };
    // The 20 fragments are enough for their piece and stand at the top, while 39 are too few for
    // theirs and go to the bottom.
    EXPECT_THAT(rows(EEquipTab::All), ElementsAre("20 fragments", "3", "2", "1", "39 fragments"));
    EXPECT_THAT(rows(EEquipTab::Wuqi), ElementsAre("3", "1"));
    EXPECT_THAT(rows(EEquipTab::Taozhuang), ElementsAre("2"));
    EXPECT_THAT(rows(EEquipTab::Suipian), ElementsAre("20 fragments", "39 fragments"));
    EXPECT_THAT(templates(g_Self->kBagItemHandler->getEquipDecomposeList(2)), ElementsAre(1020101))
        << "purple ones are kept";
}

TEST_F(Possessions, KnowWhatTheSmithCanDo) {
    // The stock is the same for all cases below, so the answers differ only by the piece that is
    // asked about.
    enter(
        R"({"BaseInfo": {"Level": 40}, "Wealth": {"Gold": 80000}, "EquipFragList": [{"TemplateId": 1020101, "Count": 30}],
              "BagItemList": [{"TemplateId": 2041501, "Count": 10}, {"TemplateId": 1302001, "Count": 1}, {"TemplateId": 2021101, "Count": 1},
                              {"TemplateId": 2021801, "Count": 20}, {"TemplateId": 2021803, "Count": 10}]})");
    const qyBagEquipHandler& smith = *g_Self->kBagEquipHandler;
    // At level 10 the third piece loses what made the first one ready, and no gem in the bag fits
    // its hole. The last three share a hole of shape 1: the bag's 1302001 fills it when empty and
    // improves on 1301001, but is no gain over another 1302001.
    for (const auto& [equip, can] : {std::pair{R"({"Quality": 3})", true},
                                     {R"({"Quality": 2})", false},
                                     {R"({"Quality": 3, "Level": 10, "GemList": [{"GemShape": 2}]})", false},
                                     {R"({"GemList": [{"GemShape": 1}]})", true},
                                     {R"({"GemList": [{"GemShape": 1, "TemplateId": 1301001}]})", true},
                                     {R"({"GemList": [{"GemShape": 1, "TemplateId": 1302001}]})", false}})
        EXPECT_EQ(smith.getEquipCanEnchant(piece(equip)), can) << equip;

    EXPECT_TRUE(smith.getEquipCanJueXing(piece(R"({"TemplateId": 1020101, "Quality": 2})")));
    EXPECT_FALSE(smith.getEquipCanJueXing(piece(R"({"TemplateId": 1020101, "Quality": 3})")));
    EXPECT_FALSE(smith.getEquipCanJueXing(piece(R"({"TemplateId": 1030101, "Quality": 2})")))
        << "another sword's fragments";
    // The second level may rise only as far as the first: 4 is below 5 and has room, 5 has none.
    EXPECT_TRUE(smith.getEquipCanCuilian(piece(R"({"Quality": 4, "Level": 5, "CLevel": 4})")));
    EXPECT_FALSE(smith.getEquipCanCuilian(piece(R"({"Quality": 4, "Level": 5, "CLevel": 5})")));

    const auto pairs = [](std::initializer_list<int> shapes) {
        std::vector<EquipEntry::Hole> holes;
        for (const int shape : shapes) holes.push_back({0, static_cast<EGemShape>(shape)});
        return qyBagEquipHandler::isAddition(holes);
    };
    // Five equal shapes give 5, but one different shape drops the result to 3, not to 4. Four
    // holes give 3 as well.
    EXPECT_EQ(pairs({1, 1, 1, 1, 1}), 5);
    EXPECT_EQ(pairs({1, 1, 1, 1, 2}), 3);
    EXPECT_EQ(pairs({1, 1, 1, 1}), 3);
}

TEST_F(Possessions, GiveALineUpItsLabels) {
    using namespace qyHeroHelper;
    // Two warlike riders, 6101 and 6203; a magnanimous shapeshifter, 6103 and 6306; a lord, 6303.
    EXPECT_THAT(getHeroTag({1011}), IsEmpty());
    EXPECT_THAT(getHeroTag({1011, 2001, 1024}), ElementsAre(6101, 6203, 6303));
    EXPECT_THAT(getHeroTag({1011, 4003}), ElementsAre(6101, 6203, 6103, 6306));
    EXPECT_EQ(getHeroCountByTag({1011, 1024, 4003, 4104}, 6203), 3) << "two shapeshifters count as one";
    // For this label the same two shapeshifters count separately.
    EXPECT_EQ(getHeroCountByTag({1011, 1024, 4003, 4104}, 6306), 2);

    g_Self->kSetHandler->setHeroTagSelect(6102, true);
    // Choosing one label shuts out the others of its group, even 0, while the second group stays
    // unfiltered.
    EXPECT_TRUE(inHeroTag1List(6102));
    EXPECT_FALSE(inHeroTag1List(6101) || inHeroTag1List(0));
    EXPECT_TRUE(inHeroTag2List(0));
    g_Self->kSetHandler->setHeroTagSelect(6102, false);
    // With nothing chosen, the group lets everything pass again.
    EXPECT_TRUE(inHeroTag1List(6101));
}

TEST_F(Possessions, LightTheAtlasAndTheSoulHall) {
    const auto atlasWaits = [this](const char* portraits, const char* relations) {
        enter(R"({"HeroList": [{"HeroBaseInfo": {"TemplateId": 2001}}, {"HeroBaseInfo": {"TemplateId": 2002}},
                               {"HeroBaseInfo": {"TemplateId": 2004}}]})");
        // Must come after enter(), which clears the game data.
        g_GameData.store("HeroAtlas",
                         Value::record({{"HeroAtlas", json(portraits)}, {"HeroRelation", json(relations)}}));
        return g_Self->kHeroSoulHallHandler->hasHeroAtlasRed();
    };
    // Three heroes are owned but only two portraits lit, so the third is waiting although the
    // relation is done.
    EXPECT_TRUE(atlasWaits("[26, 27]", "[1]"));
    EXPECT_TRUE(atlasWaits("[26, 27, 29]", "[]")) << "the three sworn brothers";
    EXPECT_FALSE(atlasWaits("[26, 27, 29]", "[1]"));

    // The soul raises the magic attack of Wei, and that hero stands in the line-up.
    constexpr int kMageOfWei = 1003, kWarriorOfWei = 1001, kMageOfShu = 2009;
    const auto hallWaits = [this](int level, int gold, int bought, int fighter = kMageOfWei) {
        // Doubled braces are literal ones for fmt. The fighter is filled in twice, as an owned
        // hero and as the first place of the layout.
        enter(fmt::format(
            R"({{"BaseInfo": {{"Level": {}}}, "Wealth": {{"Gold": {}}}, "HeroList": [{{"HeroBaseInfo": {{"TemplateId": 1002}}}}, {{"HeroBaseInfo": {{"TemplateId": {}}}}}],
            "Formation": {{"Layout": [{}, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0]}}, "HeroSoulHallInfo": {{"HeroSoulHallList": [{{"HallId": 11, "HeroSoulList": [{{"Position": 2, "SoulList": [{{"HeroSoulId": {}}}]}}]}}]}}}})",
            level, gold, fighter, fighter, bought));
        return g_Self->kHeroSoulHallHandler->hasHeroSoul(11, 2, 1);
    };
    // This call meets all conditions exactly. Each one after it misses a single condition: the
    // level, the gold, the soul bought before, and last the hero's fitness for the bonus.
    EXPECT_TRUE(hallWaits(48, 500000, 12));
    EXPECT_FALSE(hallWaits(47, 500000, 12));
    EXPECT_FALSE(hallWaits(48, 499999, 12));
    EXPECT_FALSE(hallWaits(48, 500000, 11));
    for (const int withoutUse : {kWarriorOfWei, kMageOfShu})
        EXPECT_FALSE(hallWaits(48, 500000, 12, withoutUse)) << withoutUse;
}

TEST_F(Possessions, RaiseFormationsOnlyAllTogether) {
    enter(R"({"BaseInfo": {"Level": 20}, "Wealth": {"Food": 99999}})");
    qyTechHandler& academy = *g_Self->kTechHandler;
    // Food is ample and 2001 stays at level 3 in both lists. Once 2002 reaches the player's level
    // 20, the room left to 2001 doesn't count by itself.
    academy.updateTechList(json(R"([{"TechId": 2001, "Level": 3}, {"TechId": 2002, "Level": 19}])"));
    EXPECT_TRUE(academy.hasTechCanUpgrade());
    academy.updateTechList(json(R"([{"TechId": 2001, "Level": 3}, {"TechId": 2002, "Level": 20}])"));
    EXPECT_FALSE(academy.hasTechCanUpgrade());
}

TEST_F(Possessions, TellOfTheLastGodThatAWinOpened) {
    enter(R"({"GodInfo": {"Level": 1, "GodList": [5]}})");
    // Gods 3 and 1 are both new, and the later one in the list is remembered. God 5 comes last but
    // was known before.
    g_Self->kGodHandler->updateGodInfo(json(R"({"Level": 1, "GodList": [3, 1, 5]})"), true);
    EXPECT_EQ(g_Self->kGodHandler->getnewGodId, 1);
}

TEST_F(Possessions, EarnHeadBorders) {
    const auto earned = [this](const char* game) {
        enter(game);
        std::vector<int> borders;
        for (int border = 1; border <= 29; ++border) {
            if (getHeadBorderCanActive(border)) borders.push_back(border);
        }
        return borders;
    };
    EXPECT_THAT(earned(R"({"GameEnvInfo": {"ServTime": 1767225600}})"), IsEmpty());
    EXPECT_THAT(
        earned(R"({"BaseInfo": {"Level": 59, "VipLevel": 13}, "VipInfo": {"NovicePack": [{"State": 2}]},
                           "CreateTime": 1000, "GameEnvInfo": {"ServTime": 8641010}, "PataInfo": {"BaseInfo": {"BestLayer": 100}},
                           "BagItemList": [{"TemplateId": 2063801, "Count": 1}]})"),
        ElementsAre(2, 3, 4, 11, 12, 25, 28, 29));
    // The loop stops at 29, so this border is asked for by itself, in the game that the last
    // enter() left.
    EXPECT_TRUE(getHeadBorderCanActive(30));
}

// Needs no player, so it runs without the fixture.
TEST(RoleNames, JoinTwoPartsAsTheLanguageDoes) {
    qyNameHelper names;
    std::set<std::string> drawn;
    // Draws for both values of the flag in turn. The names are random, so only a minimum of
    // different ones is demanded: at least 26 out of 50.
    for (int draw = 0; draw < 50; ++draw) drawn.insert(names.randomName(draw % 2 == 0));
    EXPECT_GT(drawn.size(), 25u);
    // No name may be empty or contain a blank or a small Latin letter.
    EXPECT_THAT(drawn, testing::Each(testing::Not(testing::ContainsRegex("[ a-z]|^$"))));

    // Many draws are needed because an unwanted name would turn up only by chance; passing makes
    // its absence likely but doesn't prove it.
    for (int draw = 0; draw < 500; ++draw) {
        EXPECT_THAT(names.randomName(false), testing::Not(testing::EndsWith("袁本初")));
        EXPECT_THAT(names.randomName(true), testing::Not(testing::EndsWith("貂蝉")));
    }

    g_eLanguage = ELanguageType::en;
    EXPECT_THAT(names.randomName(true), testing::HasSubstr(" "));
    // The language is global and would otherwise leak into later tests. The expectation above
    // doesn't end the test when it fails, so this line is still reached.
    g_eLanguage = ELanguageType::zh_cn;
}

}  // namespace
