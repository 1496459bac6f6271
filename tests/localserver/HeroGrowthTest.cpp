/*
 * Checks how heroes grow on the local server: stars, skills, equipment, partners, souls and
 * experience. Each test on the fixture starts from the same role, sends requests, and compares the
 * attributes and fight values that are stored with the heroes. Those stored values follow only
 * from a recount, so a test that writes to the role directly calls recountHeroes, or lets a
 * request do it, before it reads them. Expected numbers come from the design tables where these
 * hold them, and are otherwise written out as shares of a fight value.
 */
#include "localserver/bag/Equipment.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/hero/Heroes.h"
#include "localserver/hero/Recount.h"
#include "protocol/hero/Fates.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/records/wholeAttributes.h"
#include "tables/bag/qyEquipSuitTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyHeroSoulHallTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tests/localserver/ServerFixture.h"

namespace {

using enum EAttrType;

constexpr int kLiuBei = 2001, kGuanYu = 2002, kLuBu = 4001, kSunQuan = 3001;

/// Guan Yu fights at level 90; two idle heroes stand by.
class HeroesOnTheServer : public LocalServerTest {
protected:
    HeroesOnTheServer() {
        enter();
        role().game.BaseInfo.Level = 90;
        // Without techs the attributes hold only what a test adds itself.
        role().game.TechList.clear();
        for (const int id : {kGuanYu, kLuBu, kSunQuan}) role().game.HeroList.put(newHero(id, 90));
        // The heroes were put into the list directly, so nothing has yet counted them into the
        // stored values.
        recountHeroes(role());
    }

    // The hero has to be owned, since the pointer is followed without a check. The reference is to
    // the live entry, so writing through it changes the role.
    HeroEntry& hero(int id = kGuanYu) { return *ownedHero(role(), id); }
    double attribute(EAttrType type) { return wholeAttributes(hero().HeroAttr, 1)[type]; }

    /// 0 for a request that is served.
    EErrorCode send(std::string_view name, std::string_view body) {
        return refusal(ask(name, *readJson(body)));
    }
    // Makes a new purple piece, puts it into the bag and moves it from there (slot type 2, found
    // by the piece's own id) onto Guan Yu (slot type 1). Each call adds another piece, even for
    // the same template.
    EErrorCode dress(int templateId) {
        const EquipEntry piece = newEquip(role(), *g_ItemTable.getRecord(templateId), EItemQuality::Purple);
        role().game.BagEquipList.put(piece);
        return send("WS_Hero_WearEquip_Req", fmt::format(R"({{"SrcSlot": {{"SlotType": 2, "EquipId": {}}},
            "DstSlot": {{"SlotType": 1, "HeroTid": 2002}}}})",
                                                         piece.id()));
    }
    // Asks for the partner to be put at a place of the master's, with places counted from 1.
    EErrorCode serve(int master, int place, int partner) {
        return send("WS_Hero_PutOnPartner_Req",
                    fmt::format(R"({{"Index": {}, "HeroTemplateId": {}, "PartnerTemplateId": {}}})", place,
                                master, partner));
    }
};

TEST(StarCosts, AreThoseOfTheStarToCome) {
    // The hero stands at two stars, and the price looked up is the one for reaching the third. It
    // has to be listed exactly once.
    const HeroEntry::Base awake{.TemplateId = 708, .Star = 2, .AwakeLevel = 1};
    EXPECT_EQ(std::ranges::count(starCosts(awake), Award{ECommonAwardType::Item, 2060912, 16}), 1);
}

TEST_F(HeroesOnTheServer, RefuseWhatTheRulesForbidAndTakeNothing) {
    using enum EErrorCode;
    // Star, quality and level are set so high that Lu Bu's upgrades are refused for being at their
    // end, not for missing items.
    hero(kLuBu).HeroBaseInfo.Star = 25;
    hero(kLuBu).HeroBaseInfo.Quality = 60;
    hero(kLuBu).HeroBaseInfo.Level = 120;  // skills end before
    // Liu Bei keeps the low level that he entered with, which doesn't allow a step beyond this
    // quality.
    hero(kLiuBei).HeroBaseInfo.Quality = 30;
    const std::tuple<const char*, const char*, EErrorCode> cases[] = {
        {"WS_Hero_UpgradeStar_Req", R"({"TemplateId": 1001})", NotOwned},
        {"WS_Hero_UpgradeStar_Req", R"({"TemplateId": 2002})", NotEnoughItems},
        {"WS_Hero_UpgradeStar_Req", R"({"TemplateId": 4001})", HeroAtItsHeight},
        {"WS_Hero_UpgradeQuality_Req", R"({"TemplateId": 4001})", HeroAtItsHeight},
        {"WS_Hero_UpgradeQuality_Req", R"({"TemplateId": 2001})", HeroLevelTooLow},
        {"WS_Hero_AwakeUpgrade_Req", R"({"TemplateId": 2002})", HeroAwakeStarLimit},
        {"WS_Hero_FastUpgrade_Req", R"({"HeroTid": 2002})", HeroLevelLimit},
        {"WS_Hero_UpgradeSkill_Req", R"({"TemplateId": 2002, "Index": 1, "ToLevel": 91})", HeroLevelTooLow},
        {"WS_Hero_UpgradeSkill_Req", R"({"TemplateId": 2002, "Index": 1, "ToLevel": 90})", NotEnoughItems},
        {"WS_Hero_UpgradeSkill_Req", R"({"TemplateId": 2002, "Index": 5, "ToLevel": 2})", IllegalRequest},
        {"WS_Hero_UpgradeSkill_Req", R"({"TemplateId": 4001, "Index": 1, "ToLevel": 120})", HeroAtItsHeight},
        {"WS_Hero_Xilian_Req", R"({"TemplateId": 2002, "Type": 3, "Count": 1})", IllegalRequest},
        {"WS_Hero_Tupo_Req", R"({"TemplateId": 2002})", IllegalRequest},
        {"WS_Hero_ExchangeFate_Req", R"({"TemplateId": 2002, "FateIdDes": 1005})", IllegalRequest},
        {"WS_Hero_UniversalFragExchange_Req", R"({"TemplateId": 2002, "Count": -5})", IllegalRequest},
        {"WS_HeroFrag_Compose_Req", R"({"TemplateId": 2002})", IllegalRequest},
        {"WS_HeroFrag_Compose_Req", R"({"TemplateId": 1001})", NotEnoughItems},
        {"WS_Hero_WearEquip_Req", R"({"SrcSlot": {"SlotType": 1, "HeroTid": 2002, "EquipId": 7}})", NotOwned},
        {"WS_Hero_SwapEquip_Req", R"({"SrcHero": 2002, "DstHero": 4001})", EquipDoesNotFit},
        {"WS_Hero_PutDownPartner_Req", R"({"Index": 9, "HeroTemplateId": 2002})", NotOwned},
    };
    // Taken after the heroes were prepared, so that any difference at the end comes from a refused
    // request.
    const Value before = role().game.written();
    // Inside the loop refusal names the expected code and hides the fixture's function. send still
    // calls that function, as it is outside this scope.
    for (const auto& [request, body, refusal] : cases)
        EXPECT_EQ(send(request, body), refusal) << request << body;
    EXPECT_EQ(role().game.written(), before);
}

TEST_F(HeroesOnTheServer, APieceOfAFateGivesItsAttributesAndTheFatesShare) {
    const qyFateRecord& fate = *g_FateTable.getRecord(chosenFate(hero(), EFateType::Weapon));
    // Both are read before anything is worn, and serve as the base for the comparisons below.
    const double attack = attribute(PhysicAttack), bare = attribute(fate.fateAttr);
    ASSERT_EQ(dress(fate.fateCondition.front()), kServed);

    const double ofPiece = wholeAttributes(attributesOf(hero().EquipList.at(0).Equip), 1)[fate.fateAttr];
    EXPECT_GT(attribute(PhysicAttack), attack);
    // The fate adds half of the whole attribute, not just half of what the piece brings. With 1000
    // before and a piece of 200 that would be 1800. The tolerance of 1 leaves room for rounding.
    EXPECT_NEAR(attribute(fate.fateAttr), (bare + ofPiece) * 1.5, 1);

    const std::size_t inBag = role().game.BagEquipList.size();
    // dress puts a second piece into the bag and wearing takes it out again, so the one more in
    // the bag is the first piece coming back.
    ASSERT_EQ(dress(fate.fateCondition.front()), kServed);
    EXPECT_EQ(role().game.BagEquipList.size(), inBag + 1) << "the piece that it replaces";
}

TEST_F(HeroesOnTheServer, TwoPiecesOfASuitGiveItsFirstBonus) {
    const auto pieces = g_ItemTable.getSuitList(1201);
    for (const int i : {0, 1}) ASSERT_EQ(dress(pieces.at(i)->id), kServed);
    const double together = attribute(HP);
    // Clearing the template takes the second piece out of the count and breaks the pair. It is
    // written directly, so the recount has to follow before the hit points are read again.
    hero().EquipList[1].Equip.TemplateId = 0;
    recountHeroes(role());
    // The difference may be larger than the bonus, because the piece can bring hit points of its
    // own.
    EXPECT_GE(together - attribute(HP), g_EquipSuitTable.getRecord(1201)->abilityTwo.at(0).AttrValue);
}

TEST_F(HeroesOnTheServer, APartnerServesOneMasterAndKeepsNoneOfItsOwn) {
    EXPECT_EQ(serve(kGuanYu, 1, kLiuBei), EErrorCode::HeroInLineUp);
    EXPECT_EQ(serve(kLiuBei, 1, kLuBu), EErrorCode::HeroLevelTooLow);
    ASSERT_EQ(serve(kLuBu, 1, kSunQuan), kServed);
    // Lu Bu has a partner of his own by now. Becoming one himself sets Sun Quan free, which the
    // MasterTid of 0 shows below.
    ASSERT_EQ(serve(kGuanYu, 2, kLuBu), kServed);
    // Asking for the same partner at another place moves him: place 2 is empty again afterwards,
    // and he isn't listed twice.
    ASSERT_EQ(serve(kGuanYu, 1, kLuBu), kServed);

    EXPECT_EQ(hero().PartnerInfo.PartnerList, (std::vector{kLuBu, 0, 0}));
    EXPECT_EQ(hero(kSunQuan).PartnerInfo.MasterTid, 0);
    // A partner gives 8 percent of his fight value, so one of 50000 would give 4000.
    EXPECT_DOUBLE_EQ(hero().PartnerInfo.PartnerAttr.at(0).value, hero(kLuBu).HeroBaseInfo.FV * 0.08);
}

TEST_F(HeroesOnTheServer, TheNextBattleCarriesSkillsTechsAndSupporters) {
    role().game.TechList = {{1001, 5}, {4003, 50}};
    role().game.Formation.Layout[11] = kLuBu;
    hero().HeroSubInfo.SkillPoint = 2;
    // The techs were written without a recount, so this value is still the one from before them.
    // The request that follows brings the stored attributes up to date.
    const double critical = attribute(Violent);
    ASSERT_EQ(send("WS_Hero_UpgradeSkill_Req", R"({"TemplateId": 2002, "Index": 2, "ToLevel": 3})"), kServed);
    EXPECT_EQ(attribute(Violent), critical + 20 + 2 * 5);

    double sum = 0;
    const BattleInfo::Wave wave = waveOf(role().game);
    for (const BattleInfo::Hero& fighter : wave.HeroList) {
        sum += fighter.HeroBaseInfo.FV;
        if (fighter.HeroBaseInfo.TemplateId != kGuanYu) continue;
        EXPECT_EQ(fighter.SkillList.at(1).Level, 3);
        // The supporter's share, 30 percent of his fight value, is added only in the wave. The
        // hero's stored attributes don't contain it, so it has to be added here for the
        // comparison.
        EXPECT_NEAR(wholeAttributes(fighter.HeroAttr, 1)[HP],
                    attribute(HP) + hero(kLuBu).HeroBaseInfo.FV * 0.3, 2);
    }
    // The fight value shown for the formation has to be the exact sum of those who are sent into
    // battle.
    EXPECT_EQ(sum, role().game.Formation.FV);
}

TEST_F(HeroesOnTheServer, SoulsAndTheTempleStrengthenTheirOwnHeroes) {
    const double attack = attribute(PhysicAttack), ofStranger = hero(kSunQuan).HeroBaseInfo.FV;
    // The hall is looked up by its heroes instead of by a fixed id. The tables must have one that
    // names Guan Yu, as the result is used without a check.
    const auto hall = std::ranges::find_if(g_HeroSoulHallTable.records(), [](const auto& each) {
        return std::ranges::count(each.heroId, kGuanYu);
    });
    role().game.HeroList.put(newHero(hall->heroId.number(1), 90));
    ASSERT_EQ(send("WS_HeroSoul_Buy_Req",
                   fmt::format(R"({{"HallId": {}, "Position": 1, "HeroSoulId": 11}})", hall->id)),
              kServed);
    const double withSoul = attribute(PhysicAttack);
    EXPECT_GT(withSoul, attack);

    role().game.TempleInfo.front().Level = 1;
    recountHeroes(role());
    EXPECT_GE(attribute(PhysicAttack), withSoul + 400);
    // Sun Quan was recounted along with the others, so an unchanged value means that neither bonus
    // reached him.
    EXPECT_EQ(hero(kSunQuan).HeroBaseInfo.FV, ofStranger);
}

TEST_F(HeroesOnTheServer, NoExperienceIsWastedBeyondThePlayersLevel) {
    constexpr int kLargestPill = 2060301;
    Role::add(role().game.BagItemList, kLargestPill, 5000);
    ASSERT_EQ(send("WS_Hero_Upgrade_Req", R"({"HeroTid": 2001, "ItemTid": 2060301, "Count": 5000})"),
              kServed);
    EXPECT_EQ(hero(kLiuBei).HeroBaseInfo.Level, 90);
    // What is left over is less than one pill gives, so eating stopped at the pill that reached
    // the player's level, and the rest stayed in the bag.
    EXPECT_LT(hero(kLiuBei).HeroBaseInfo.Exp, g_ItemTable.getRecord(kLargestPill)->virtualValue);
    EXPECT_TRUE(role().game.BagItemList.find(kLargestPill));
}

}  // namespace
