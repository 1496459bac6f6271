/*
 * Stores login data in a GameData and reads it back, both through typed members and by name for
 * records without a shape of their own. Later changes then replace members whole or reach one of
 * them by a dotted path. The last test covers the list that holds owned things, with one entry for
 * each id.
 */
#include <gmock/gmock.h>

#include "base/data/Json.h"
#include "protocol/records/GameData.h"

namespace {

using testing::ElementsAre;

TEST(GameData, KeepsShapedAndOpenRecordsFromALogin) {
    GameData data;
    data.storeAll(*readJson(R"({
        "BaseInfo": {"PlayerId": 71, "RoleName": "曹操", "Level": "12", "HeadBorderInfo": [3]},
        "Wealth": {"Gold": 500, "Tili": 12, "Shells": 4},
        "HeroList": [{"HeroBaseInfo": {"TemplateId": 2001, "Level": 8},
                      "EquipList": [{"EEquipType": 2, "Equip": {"EquipId": 9007, "Quality": 4}}],
                      "HeroAttr": [[4, 1, 300.5]]}],
        "BgzInfo": {"CurLevel": 3}})"));

    EXPECT_EQ(data.BaseInfo.RoleName, "曹操");
    // The login carries this level as the text "12"; reading it into a number field converts it.
    EXPECT_EQ(data.BaseInfo.Level, 12);
    EXPECT_EQ(data.Wealth[ECommonAwardType::Gold], 500);
    // An amount that the login doesn't name is absent, which has() tells apart from one that is
    // zero.
    EXPECT_FALSE(data.Wealth.has(ECommonAwardType::Exploit));
    const HeroEntry* hero = data.HeroList.find(2001);
    ASSERT_TRUE(hero);
    EXPECT_EQ(hero->EquipList[0].EEquipType, EEquipType::Armor);
    EXPECT_EQ(hero->EquipList[0].Equip.id(), ToldId(9007));
    EXPECT_EQ(hero->HeroAttr[0].value, 300.5);
    EXPECT_EQ(data["BgzInfo"]["CurLevel"].integer(), 3);

    GameData again;
    // What was written must be enough to build an equal object, with the shaped and the open
    // records alike.
    again.storeAll(data.written());
    EXPECT_EQ(again.written(), data.written());
    EXPECT_EQ(again.HeroList.find(2001)->HeroAttr[0].value, 300.5);
}

TEST(GameData, ReplacesMembersWhole) {
    GameData data;
    data.storeAll(*readJson(R"({"GodInfo": {"Level": 7, "Star": 2}, "ActivityAct": {"Sign": 1, "Box": 2}})"));
    data.store("GodInfo", *readJson(R"({"Level": 8})"));
    // A dotted path changes only the member at its end, so Box beside it stays.
    data.store("ActivityAct.Sign", 5);
    data.store("TechList", {});

    EXPECT_EQ(data.GodInfo.Level, 8);
    // The new GodInfo doesn't name Star, so the 2 from before is gone and not merged in.
    EXPECT_EQ(data.GodInfo.Star, 0);
    EXPECT_EQ(data["ActivityAct"]["Sign"].integer(), 5);
    EXPECT_EQ(data["ActivityAct"]["Box"].integer(), 2);
    EXPECT_TRUE(data.TechList.empty());
}

TEST(OwnedList, HoldsOneOfEachInTheOrderOfTheLastChange) {
    OwnedList<FragEntry> frags;
    // The second entry with id 1 doesn't add another, and the 7, which is no record, is skipped.
    frags.readFrom(*readJson(R"([{"TemplateId": 1, "Count": 5}, {"TemplateId": 2}, {"TemplateId": 1}, 7])"));
    frags.put({3, 30});
    // Putting 2 again moves it behind the 3 that was just added, which leaves 1, 3, 2.
    frags.put({2, 20});

    std::vector<int> ids;
    for (const FragEntry& frag : frags) ids.push_back(frag.TemplateId);
    EXPECT_THAT(ids, ElementsAre(1, 3, 2));
    EXPECT_EQ(frags.find(2)->Count, 20);
    EXPECT_TRUE(frags.remove(3));
    EXPECT_FALSE(frags.remove(3));
}

}  // namespace
