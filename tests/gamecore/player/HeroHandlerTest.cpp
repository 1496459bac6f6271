/*
 * Checks what the hero handlers answer about heroes the player owns or could obtain: their order
 * in lists, their names and growth, and the notices that something can be raised. Tests enter a
 * player as JSON, since an answer may depend on the hero, the line-up, the bag, the wealth and the
 * player's level together. The growth notices run as one parameterized test, whose cases supply
 * pieces of that JSON and the question to ask.
 */
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "tests/Warnings.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Heroes : public PlayerTest {
protected:
    static std::vector<int> ids(const qyHeroHandler::List& heroes) {
        std::vector<int> found;
        for (const HeroEntry* hero : heroes) found.push_back(hero->id());
        return found;
    }
    const qyHeroHandler& heroes() const { return *g_Self->kHeroHandler; }
    // The result of find is dereferenced at once, so the id must be in the HeroList that was
    // entered.
    static const HeroEntry& hero(int id) { return *g_GameData.HeroList.find(id); }
};

TEST_F(Heroes, OneThatNoTableKnowsGetsALogLineAndNoMark) {
    enter(R"({"BaseInfo": {"Level": 80}})");
    HeroEntry stranger;
    stranger.HeroBaseInfo.TemplateId = 9999;
    // Three questions, three log lines, told apart by their prefix. They are registered before the
    // calls that cause them.
    for (const std::string asker : {"getHeroCanParners", "heroHasItemCanEquip", "error"})
        expectWarning(asker + " hero template id: 9999");
    EXPECT_FALSE(heroes().getHeroCanParner(stranger, 1));
    EXPECT_FALSE(heroes().heroHasItemCanEquip(stranger));
    EXPECT_FALSE(heroes().getHeroEquipNotify(stranger));
}

TEST_F(Heroes, StandInTheLineUpServeOrWait) {
    // 2003 is of rarity A, the others of rarity S.
    enter(R"({"HeroList": [
        {"HeroBaseInfo": {"TemplateId": 2001, "FV": 10, "Level": 3}},
        {"HeroBaseInfo": {"TemplateId": 2002, "FV": 900}},
        {"HeroBaseInfo": {"TemplateId": 2003, "FV": 50, "AwakeLevel": 1}},
        {"HeroBaseInfo": {"TemplateId": 2004, "FV": 40}},
        {"HeroBaseInfo": {"TemplateId": 3001, "FV": 60}, "PartnerInfo": {"MasterTid": 2001}},
        {"HeroBaseInfo": {"TemplateId": 4001, "FV": 10, "Level": 9}}],
        "Formation": {"Layout": [0, 2001, 0, 4001, 7777, 0, 0, 0, 0, 2002]}})");

    // 4001 and 2001 both have FV 10, so level 9 goes before level 3. 2002 stands tenth in Layout,
    // which is a support cell, and comes last in spite of FV 900. 7777 isn't owned and is passed
    // over.
    EXPECT_THAT(ids(heroes().getWorkHeros()), ElementsAre(4001, 2001, 2002)) << "supporters come last";
    EXPECT_THAT(ids(heroes().getEntourageHeros()), ElementsAre(3001));
    EXPECT_THAT(ids(heroes().getNoUseHeros()), ElementsAre(2003, 2004)) << "awakening counts like rarity";
    // Falling FV, whether in the line-up or not: 900, 50, 40, 10, 10. 3001 with 60 is missing
    // because that hero serves 2001.
    EXPECT_THAT(ids(heroes().getSortedHeros()), ElementsAre(2002, 2003, 2004, 4001, 2001));
    EXPECT_THAT(ids(heroes().getHeroByTabType(EHeroTab::Intelligence)), ElementsAre(2003, 3001));
    EXPECT_TRUE(heroes().isEntourage(3001));
    // Counts the owned heroes 2001 to 2004, whether they fight, support or idle.
    EXPECT_EQ(heroes().getHasCountryNum(ECountryType::Shu), 4);
    // A hero who isn't owned answers with level 1 instead of failing.
    EXPECT_EQ(heroes().getHeroLevel(9999), 1);
}

TEST_F(Heroes, ShowTheirNameAndGrowth) {
    // Belongs to the last call of this test, where template 99999 has no row; it has to be
    // expected before it happens.
    expectWarning("99999");
    enter(R"({"HeroList": [{"HeroBaseInfo": {"TemplateId": 2002, "Quality": 4}},
                           {"HeroBaseInfo": {"TemplateId": 2001, "Quality": 1, "AwakeLevel": 1}}]})");
    const std::string name = getHeroName(hero(2002).HeroBaseInfo);
    // The number behind the name is one less than the quality: 4 shows as +3.
    EXPECT_TRUE(name.ends_with("+3")) << name;
    EXPECT_TRUE(getHeroName(hero(2001).HeroBaseInfo).starts_with("觉醒·"));

    const auto* record = g_HeroTable.getRecord(2002);
    HeroEntry::Base base = hero(2002).HeroBaseInfo;
    // Quality 2 gives 1.1 and star 3 gives 1.2. The hero's own quality is 4, so the arguments
    // decide and not the fields of base.
    EXPECT_NEAR(getHeroGrow(base, 3, 2).force, record->forceGrowth * 1.1 * 1.2, 1e-9);
    base.AwakeLevel = 1;
    // AwakeLevel, by contrast, is read from base and multiplies by 1.1 once more.
    EXPECT_NEAR(getHeroGrow(base, 3, 2).force, record->forceGrowth * 1.1 * 1.2 * 1.1, 1e-9);
    // A quality without a row yields zero growth, as does an unknown template.
    EXPECT_EQ(getHeroGrow(base, 3, 999).force, 0);
    base.TemplateId = 99999;
    EXPECT_EQ(getHeroGrow(base, 3, 2).force, 0);
}

TEST_F(Heroes, PutANewCommentBehindTheBestThree) {
    qyHeroHandler& handler = *g_Self->kHeroHandler;
    // Each case is the count before, the index of the new comment and the count after. With none
    // before it goes to index 0, with three or more to index 3. From 50 on the list no longer
    // grows: 50 stays 50 and 60 stays 60, so an old comment has to go for the new one.
    for (const auto& [before, place, after] :
         {std::tuple{0, 0, 1}, {3, 3, 4}, {4, 3, 5}, {49, 3, 50}, {50, 3, 50}, {60, 3, 60}}) {
        SCOPED_TRACE(before);
        handler.updateHeroCommentList(Value::List(static_cast<std::size_t>(before), "old"));
        handler.addHeroCommentToList("new");
        EXPECT_EQ(handler.heroCommentList.size(), static_cast<std::size_t>(after));
        EXPECT_EQ(handler.heroCommentList[place].text(), "new");
    }
    // An empty table counts as a list without comments and takes the first one. A Value that holds
    // nothing, as further down, is no list at all: the new comment is dropped and no list is made.
    handler.updateHeroCommentList(json("{}"));
    handler.addHeroCommentToList("first");
    EXPECT_EQ(handler.heroCommentList[0].text(), "first");
    handler.updateHeroCommentList({});
    handler.addHeroCommentToList("lost");
    EXPECT_TRUE(handler.heroCommentList.isNothing());
}

/// A hero of level 10 with nothing to raise; each case gives the player what one way of raising it takes.
struct Growth {
    // Becomes the end of the test's name, so it must be unique and hold only letters, digits and
    // underscores.
    const char* name;
    // JSON members of the hero, without a comma at the end. A HeroBaseInfo among them replaces the
    // default one.
    std::string hero;
    // JSON members of the player. Unless it is empty it must end with a comma, as HeroList follows
    // directly.
    std::string owned;
    // A plain function pointer, so the lambdas given here must not capture anything.
    bool (*canGrow)(const HeroEntry& hero);
    bool expected;
};

class HeroGrowthNotice : public Heroes, public testing::WithParamInterface<Growth> {};

TEST_P(HeroGrowthNotice, IsDueWhenThePlayerHasEverything) {
    const Growth& growth = GetParam();
    // The default ends in a comma, so growth.hero has to add at least one member after it; cases
    // with nothing to say pass "X": 0. Without this choice a case with its own HeroBaseInfo would
    // carry that key twice.
    const std::string base =
        growth.hero.find("HeroBaseInfo") == std::string::npos
            ? R"("HeroBaseInfo": {"TemplateId": 2002, "Level": 10, "Quality": 1, "Star": 3}, )"
            : "";
    // 2004 neither fights nor serves, which gives the entourage cases somebody to find.
    enter(R"({"BaseInfo": {"Level": 50}, )" + growth.owned + R"("HeroList": [{)" + base + growth.hero +
          R"(}, {"HeroBaseInfo": {"TemplateId": 2004, "FV": 7}}]})");
    // The question is always about 2002, so a case that brings its own HeroBaseInfo must keep that
    // TemplateId.
    EXPECT_EQ(growth.canGrow(hero(2002)), growth.expected);
}

// These lambdas read g_Self when they run, after enter has set up the player, so the cases can be
// listed before there is one.
const auto skill = [](const HeroEntry& hero) { return g_Self->kHeroHandler->getHeroCanskillUp(hero); };
const auto quality = [](const HeroEntry& hero) { return g_Self->kHeroHandler->getHeroCanJuxingUp(hero); };
const auto training = [](const HeroEntry& hero) { return g_Self->kHeroHandler->getHeroCanXiLian(hero); };
const auto entourage = [](const HeroEntry& hero) { return g_Self->kHeroHandler->getHeroCanParners(hero); };
const auto star = [](const HeroEntry& hero) { return g_Self->kHeroFragHandler->getHeroCanStarUp(hero.id()); };
const auto equip = [](const HeroEntry& hero) { return g_Self->kHeroHandler->getHeroEquipNotify(hero); };

// Neighbouring cases differ in little. A skill at level 9 may rise under a hero of level 10, one
// at 10 may not, whatever the points. Costs are tested at the exact amount and one below: 1000 and
// 999 gold for quality, 80 and 79 fragments or 5000 and 4999 souls for a star, 1600 and 1599 gold
// for equipment. Once the training values are full, item 2040401 no longer helps and 2040501 does.
// A better item counts only if its attack suits the hero: attribute 5 does for 2002, 7 doesn't.
INSTANTIATE_TEST_SUITE_P(
    Every, HeroGrowthNotice,
    testing::Values(
        Growth{"skillPoints",
               R"("SkillList": [{"SkillId": 20020, "Level": 9}], "HeroSubInfo": {"SkillPoint": 1})", "",
               skill, true},
        Growth{"noSkillPoints", R"("SkillList": [{"SkillId": 20020, "Level": 9}])", "", skill, false},
        Growth{"skillAtHeroLevel",
               R"("SkillList": [{"SkillId": 20020, "Level": 10}, {"SkillId": -1, "Level": 1}],
                  "HeroSubInfo": {"SkillPoint": 99})",
               "", skill, false},
        Growth{"lockedSkill",
               R"("SkillList": [{"SkillId": 20023, "Level": 0}], "HeroSubInfo": {"SkillPoint": 99})", "",
               skill, false},
        Growth{"qualityPaid", R"("X": 0)",
               R"("Wealth": {"Gold": 1000}, "BagItemList": [{"TemplateId": 2020601, "Count": 2}], )", quality,
               true},
        Growth{"qualityWithoutGold", R"("X": 0)",
               R"("Wealth": {"Gold": 999}, "BagItemList": [{"TemplateId": 2020601, "Count": 2}], )", quality,
               false},
        Growth{"qualityWithoutItems", R"("X": 0)", R"("Wealth": {"Gold": 1000}, )", quality, false},
        Growth{"trainingStones", R"("WashInfo": {"Level": 1, "MAttr": [[1, 1, 30], [2, 1, 30], [3, 1, 30]]})",
               R"("BagItemList": [{"TemplateId": 2040401, "Count": 999}], )", training, true},
        Growth{"trainedButForBreakThrough",
               R"("WashInfo": {"Level": 1, "MAttr": [[1, 1, 99999], [2, 1, 99999], [3, 1, 99999]]})",
               R"("BagItemList": [{"TemplateId": 2040401, "Count": 999}], )", training, false},
        Growth{"breakThroughStones",
               R"("WashInfo": {"Level": 1, "MAttr": [[1, 1, 99999], [2, 1, 99999], [3, 1, 99999]]})",
               R"("BagItemList": [{"TemplateId": 2040501, "Count": 999}], )", training, true},
        Growth{"entourageClosed", R"("X": 0)", "", entourage, false},
        Growth{"entourageOpen", R"("HeroBaseInfo": {"TemplateId": 2002, "Level": 70})", "", entourage, true},
        Growth{"entourageServesItself",
               R"("HeroBaseInfo": {"TemplateId": 2002, "Level": 70}, "PartnerInfo": {"MasterTid": 2004})", "",
               entourage, false},
        Growth{"starPaid", R"("X": 0)",
               R"("Wealth": {"Soul": 5000}, "HeroFragList": [{"TemplateId": 2002, "Count": 80}], )", star,
               true},
        Growth{"starWithoutSouls", R"("X": 0)",
               R"("Wealth": {"Soul": 4999}, "HeroFragList": [{"TemplateId": 2002, "Count": 80}], )", star,
               false},
        Growth{"starWithoutFragments", R"("X": 0)",
               R"("Wealth": {"Soul": 5000}, "HeroFragList": [{"TemplateId": 2002, "Count": 79}], )", star,
               false},
        Growth{"starWithoutAwakeningItems",
               R"("HeroBaseInfo": {"TemplateId": 2002, "Star": 3, "AwakeLevel": 1})",
               R"("Wealth": {"Soul": 5000}, "HeroFragList": [{"TemplateId": 2002, "Count": 80}], )", star,
               false},
        Growth{"equipFitsEmptySlot", R"("X": 0)",
               R"("BagEquipList": [{"EquipId": 1, "TemplateId": 1020101, "Quality": 2}], )", equip, true},
        Growth{"equipForOthers", R"("X": 0)",
               R"("BagEquipList": [{"EquipId": 1, "TemplateId": 1020102, "Quality": 2}], )", equip, false},
        Growth{
            "equipUpgradePaid",
            R"("EquipList": [{"EEquipType": 1, "Equip": {"EquipId": 1, "TemplateId": 1020101, "Level": 1}}])",
            R"("Wealth": {"Gold": 1600}, )", equip, true},
        Growth{
            "equipUpgradeNotPaid",
            R"("EquipList": [{"EEquipType": 1, "Equip": {"EquipId": 1, "TemplateId": 1020101, "Level": 1}}])",
            R"("Wealth": {"Gold": 1599}, )", equip, false},
        Growth{
            "betterEquip",
            R"("EquipList": [{"EEquipType": 1, "Equip": {"EquipId": 1, "TemplateId": 1020101, "Quality": 2}}])",
            R"("BagEquipList": [{"EquipId": 2, "TemplateId": 1030101, "Quality": 3, "AttrInfo": {"MAttr": [[5, 1, 100]]}}], )",
            equip, true},
        Growth{
            "equipForTheOtherAttack",
            R"("EquipList": [{"EEquipType": 1, "Equip": {"EquipId": 1, "TemplateId": 1020101, "Quality": 2}}])",
            R"("BagEquipList": [{"EquipId": 2, "TemplateId": 1030101, "Quality": 3, "AttrInfo": {"MAttr": [[7, 1, 100]]}}], )",
            equip, false}),
    [](const auto& growth) { return growth.param.name; });

TEST_F(Heroes, OfTheLowestAptitudeAskForNoEntourageUntilTheyAwaken) {
    // Both heroes are at level 90, so the level doesn't explain the no for 1008.
    enter(R"({"HeroList": [{"HeroBaseInfo": {"TemplateId": 1008, "Level": 90}},
                           {"HeroBaseInfo": {"TemplateId": 1014, "Level": 90, "AwakeLevel": 1}}]})");
    EXPECT_FALSE(heroes().getHeroCanParners(hero(1008)));
    EXPECT_TRUE(heroes().getHeroCanParners(hero(1014)));
}

TEST_F(Heroes, AnEmptyPlaceCallsOnceItIsOpenAndOnlyWhileSomebodyIdles) {
    // Only the player's level and the line-up vary. 2001 is at level 80 with an empty PartnerInfo,
    // 2002 already serves 2001, and 2004 comes without a level.
    const auto calls = [this](int level, std::string_view layout) {
        enter(fmt::format(R"({{"BaseInfo": {{"Level": {}}}, "HeroList": [
            {{"HeroBaseInfo": {{"TemplateId": 2001, "Level": 80}}, "PartnerInfo": {{}}}},
            {{"HeroBaseInfo": {{"TemplateId": 2002, "FV": 900}}, "PartnerInfo": {{"MasterTid": 2001}}}},
            {{"HeroBaseInfo": {{"TemplateId": 2004, "FV": 950}}}}], "Formation": {{"Layout": [{}]}}}})",
                          level, layout));
        return heroes().hasEmptyPartnerPlace();
    };
    // 2001 fights with a place free and 2004 idles, so both halves of the condition hold.
    EXPECT_TRUE(calls(80, "0, 2001"));
    EXPECT_FALSE(calls(20, "0, 2001")) << "players have no followers yet";
    EXPECT_FALSE(calls(80, "0, 2001, 2004")) << "2002 serves and 2004 fights";
    EXPECT_FALSE(calls(80, "0, 2004")) << "2001 doesn't fight, and 2004 is too young";
}

TEST_F(Heroes, ListWhoIsNearestToBeingObtained) {
    enter(R"({"HeroList": [{"HeroBaseInfo": {"TemplateId": 2002, "Star": 25}}],
              "HeroFragList": [{"TemplateId": 2002, "Count": 99}, {"TemplateId": 2001, "Count": 20},
                               {"TemplateId": 2003, "Count": 19}, {"TemplateId": 4001, "Count": 5}]})");
    const qyHeroFragHandler& frags = *g_Self->kHeroFragHandler;
    const auto list = frags.getSortedHeroFragsByType();

    // Rarity A starts with two stars, which take 20 fragments; S with three, which take 50.
    EXPECT_EQ(list[0].TemplateId, 2003);
    // The order follows the fragments still missing, not those held: 2003 lacks 20 - 19 = 1, 2001
    // lacks 50 - 20 = 30 and 4001 lacks 50 - 5 = 45.
    EXPECT_EQ(list[1].TemplateId, 2001);
    EXPECT_EQ(list[2].TemplateId, 4001);
    EXPECT_EQ(list[3].Count, 0) << "heroes that are shown before they are owned";
    // 2002 is owned already, so even 99 fragments don't bring that hero into the list.
    EXPECT_TRUE(std::ranges::none_of(list, [](const FragEntry& frag) { return frag.TemplateId == 2002; }));
    EXPECT_FALSE(heroes().getUnObtainHeroNotify());
    // One more fragment completes the 20 for 2003, and that alone turns the notice on.
    g_GameData.HeroFragList.put({2003, 20});
    EXPECT_TRUE(heroes().getUnObtainHeroNotify());
    // For an owned hero the needs are looked up by the present star, here 25.
    EXPECT_EQ(frags.getHeroComposeNeeds(2002).needFrag, g_HeroTable.getHeroStarUpNeedFrag(2002, 25));
}

TEST_F(Heroes, OfferTheirFragmentsToTheTemple) {
    // The format arguments name room before roomLevel because RoomType is written first, while the
    // parameters have them the other way round. The room of type 2 has level 999, far above the
    // stars used here, so it never decides a case.
    const auto login = [](int souls, int stars, int roomLevel, int room) {
        return fmt::format(
            R"({{"BaseInfo": {{"Level": 19}}, "Wealth": {{"Soul": {}}},
                 "HeroList": [{{"HeroBaseInfo": {{"TemplateId": 2002, "Star": {}}}}}],
                 "HeroFragList": [{{"TemplateId": 2002, "Count": 1}}],
                 "TempleInfo": [{{"RoomType": 2, "Level": 999}}, {{"RoomType": {}, "Level": {}}}]}})",
            souls, stars, room, roomLevel);
    };
    struct Case {
        int souls, stars, roomLevel, room;
        bool any, force;
    };
    // 500 souls and 15 stars just suffice for a room of level 1; one soul or one star less, or a
    // room of level 2, and the answer is no. A room of type 3 counts for the general question but
    // not for Force, which is type 1.
    for (const Case& each : {Case{500, 15, 1, 1, true, true}, Case{499, 15, 1, 1, false, false},
                             Case{500, 14, 1, 1, false, false}, Case{500, 15, 2, 1, false, false},
                             Case{500, 15, 1, 3, true, false}}) {
        SCOPED_TRACE(login(each.souls, each.stars, each.roomLevel, each.room));
        enter(login(each.souls, each.stars, each.roomLevel, each.room));
        EXPECT_EQ(g_Self->kHeroFragHandler->getHeroCanTemple(), each.any);
        EXPECT_EQ(g_Self->kHeroFragHandler->getHeroCanTemple(ETempleRoomType::Force), each.force);
    }
}

TEST_F(Heroes, CallForTheTempleOnlyWhereTheirPageLeadsThere) {
    enter(R"({"BaseInfo": {"Level": 19}, "Wealth": {"Soul": 500},
              "HeroList": [{"HeroBaseInfo": {"TemplateId": 2002, "Star": 25}},
                           {"HeroBaseInfo": {"TemplateId": 2013, "Star": 25}}],
              "HeroFragList": [{"TemplateId": 2002, "Count": 1}], "TempleInfo": [{"RoomType": 1, "Level": 1}]})");
    // One fragment at 25 stars: the yes comes by way of the temple, whose terms from the test
    // above, 500 souls and a room of level 1, are met.
    EXPECT_TRUE(g_Self->kHeroFragHandler->getHeroCanStarUp(2002));
    EXPECT_FALSE(g_Self->kHeroFragHandler->getHeroCanStarUp(2013)) << "of the same kind, but below S";
}

}  // namespace
