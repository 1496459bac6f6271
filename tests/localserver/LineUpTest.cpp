/*
 * Checks what a player's line-up is worth in battle: the studied formation, supporters, temple
 * rooms and helping friends. The first tests fill a GameData by hand and read the wave that
 * waveOf() makes of it. The last two send requests to a server and then look at the role it keeps.
 * Where gains are measured, the baseline has to be read before the data changes.
 */
#include <gmock/gmock.h>

#include "base/data/Json.h"
#include "localserver/Cast.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/formation/LineUp.h"
#include "localserver/friends/Friendships.h"
#include "localserver/hero/Heroes.h"
#include "tables/formation/FormationSlots.h"
#include "tests/gamecore/DesignData.h"
#include "tests/localserver/Nobody.h"
#include "tests/localserver/ServerFixture.h"

namespace {

using LineUpInBattle = DesignData;

// Looks at the first fighter of the wave only. An attribute that isn't listed counts as 0, so a
// difference can be taken even if it appears only after a change.
double attribute(const GameData& game, EAttrType type) {
    const auto attributes = waveOf(game).HeroList.front().HeroAttr;
    const auto found = std::ranges::find(attributes, type, &AttributeValue::type);
    return found == attributes.end() ? 0 : found->value;
}

TEST_F(LineUpInBattle, AStudiedFormationAndSupportersStrengthenTheFighters) {
    GameData game;
    HeroEntry supporter = newHero(2001, 10);
    supporter.HeroBaseInfo.FV = 1000;
    game.HeroList.put(supporter);
    game.HeroList.put(newHero(2002, 10));
    lineUp(game, FormationSlots.front(), {2002});
    game.Formation.TechId = 2001;
    // TechId is set already, but nothing is studied and no supporter stands by. The gains of 30
    // and 220 below therefore come from TechList and Layout together.
    const double crit = attribute(game, EAttrType::Violent), hp = attribute(game, EAttrType::HP);

    game.TechList = {{2001, 5}, {4003, 10}};
    // This 2001 is a hero, while the 2001 in TechList is a tech.
    game.Formation.Layout.back() = 2001;
    EXPECT_EQ(attribute(game, EAttrType::Violent), crit + 30);
    EXPECT_EQ(attribute(game, EAttrType::HP), hp + 220);
    EXPECT_EQ(waveOf(game).TechDetail.Level, 5);
}

TEST_F(LineUpInBattle, NamesWhatTechsTheFormationAndTheTempleGive) {
    GameData game;
    game.HeroList.put(newHero(2002, 10));
    lineUp(game, FormationSlots.front(), {2002});
    EXPECT_TRUE(waveOf(game).BattleAttrList.empty());

    game.Formation.TechId = 2001;
    game.TechList = {{2001, 5}, {1002, 3}};
    for (const auto room : {ETempleRoomType::Force, ETempleRoomType::Intelligence, ETempleRoomType::Tili})
        game.TempleInfo.push_back({.RoomType = room, .Level = 1});
    const Value told = waveOf(game).BattleAttrList;
    // Writes the whole AttrList of one kind as text, so a surplus entry fails the comparison as
    // well as a wrong one.
    const auto gains = [&](int kind) {
        return writeJson(told.entryWith("BattleAttrType", kind)["AttrList"]);
    };
    EXPECT_EQ(gains(1), "[[10,1,26]]");
    EXPECT_EQ(gains(2), "[[9,1,30]]");
    EXPECT_THAT(gains(4), testing::StartsWith("[[4,1,2000],"));
}

TEST_F(LineUpInBattle, OnlyTwoFriendsHelp) {
    Role role;
    Nobody people;
    const auto id = [](int index) { return cast().at(index).BaseInfo.PlayerId; };
    for (const int index : {0, 1, 2}) befriend(role, id(index));
    // Each refused team breaks one rule: a stranger, the same friend twice, and three different
    // friends.
    const std::pair<std::vector<ToldId>, bool> teams[] = {{{}, true},
                                                          {{id(1), id(0)}, true},
                                                          {{id(3)}, false},
                                                          {{id(0), id(0)}, false},
                                                          {{id(0), id(1), id(2)}, false}};
    for (const auto& [team, isAllowed] : teams) {
        BattleInfo battle;
        EXPECT_EQ(addHelpers(battle, people, toValue(team),
                             [&](const ToldId& player) { return isFriend(role, player); }),
                  isAllowed);
        if (isAllowed) EXPECT_EQ(battle.SelfFormation.size(), team.size());
    }
}

class LineUpOnTheServer : public LocalServerTest {
protected:
    void SetUp() override {
        enter();
        role().game.BaseInfo.Level = 14;
        role().game.Wealth.set(ECommonAwardType::Food, 1000);
    }
    /// Answers the formation that the server sees.
    int save(int claimed, const FormationShape& stood) {
        // Places that get no hero stay 0. Slots count from 1, so slot 5 fills index 4, and the
        // walk ends when either heroes or slots run out.
        Value layout = Value::List(12, 0);
        auto slot = stood.slots.begin();
        for (const HeroEntry& hero : role().game.HeroList)
            if (slot != stood.slots.end())
                layout.changeItems()[static_cast<std::size_t>(*slot++ - 1)] = hero.id();
        const Value answer = ask("WS_Formation_Save_Req",
                                 Value::record({{"TechId", claimed}, {"GodId", 0}, {"Layout", layout}}));
        return answer["RetData"]["Formation"]["TechId"].integer(-1);
    }
    // A failed ASSERT leaves only this helper; the calling test goes on.
    void study(const FormationShape& shape) {
        ASSERT_EQ(refusal(ask("WS_Tech_Upgrade_Req", Value::record({{"TechId", shape.techId}}))), kServed);
    }
    int levelInBattle() { return waveOf(role().game).TechDetail.Level; }
};

TEST_F(LineUpOnTheServer, CountsAFormationAsSoonAsItIsStudied) {
    const FormationShape &one = FormationSlots[0], &other = FormationSlots[1];
    EXPECT_EQ(save(one.techId, one), one.techId);
    EXPECT_EQ(levelInBattle(), 0) << "not studied yet";
    study(one);
    EXPECT_EQ(levelInBattle(), 1);
    // The request names one while the heroes stand as other. The places decide, and the level in
    // battle drops to 0 because only one was studied.
    EXPECT_EQ(save(one.techId, other), other.techId) << "whatever a client says";
    EXPECT_EQ(levelInBattle(), 0);
}

TEST_F(LineUpOnTheServer, FindsTheFormationOfRolesThatWereSavedWithout) {
    save(0, FormationSlots[0]);
    // Clears the id alone and keeps the places that save() stored, so the formation can only be
    // found from the layout.
    role().game.Formation.TechId = 0;
    study(FormationSlots[0]);
    EXPECT_EQ(levelInBattle(), 1);
}

}  // namespace
