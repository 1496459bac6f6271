/*
 * Checks that the server itself keeps prices, limits and names in order, whatever a request
 * claims. Where a test needs a special state, it writes it straight into the veteran's role; it
 * then asks through the session and looks at the refusal code or at what has become of the role.
 * Time stands at an ordinary noon until a test moves it.
 */
#include <limits>

#include "localserver/bag/Equipment.h"
#include "localserver/friends/Friendships.h"
#include "localserver/mine/Mines.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/records/EquipSlot.h"
#include "protocol/records/WorldBoss.h"
#include "protocol/shop/DailyExchange.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroServantTable.h"
#include "tests/localserver/ServerFixture.h"

// What no window would send, and what windows send too often.
namespace {

using enum ECommonAwardType;

class ForgedRequests : public LocalServerTest {
protected:
    ForgedRequests() {
        server->game().start = Start::Veteran;
        enter();
    }

    EErrorCode refusalOf(std::string_view request, const Value& body) { return refusal(ask(request, body)); }

    // Makes a piece of equipment, puts it into the bag and returns its slot in the form in which a
    // request names it. The levels are set first, since the bag is handed the finished piece.
    Value put(int templateId, int level, int refined) {
        const qyItemRecord& item = g_ItemTable.getOrEmpty(templateId);
        EquipEntry piece = newEquip(role(), item, item.quality);
        piece.Level = level;
        piece.CLevel = refined;
        role().game.BagEquipList.put(piece);
        return toValue(EquipSlot{EEquipSlotType::Bag, 0, piece.EquipId});
    }
    // Looked up anew with each call, so it shows the piece as the last request left it. The slot
    // must hold one.
    EquipEntry& piece(const Value& slot) { return *pieceAt(role(), readAs<EquipSlot>(slot)); }

    ManualServerClock clock{kOrdinaryNoon};
};

TEST_F(ForgedRequests, SeveralPurchasesCostWhatTheyCostOneByOne) {
    for (const auto type : {EExchangeType::Gold, EExchangeType::Food, EExchangeType::SkillBook}) {
        const auto buy = [&](int times) {
            const double before = wealth(Diamond);
            const Value body = Value::record({{"ExchangeType", type}, {"CountTime", times}});
            EXPECT_EQ(refusalOf("WS_Common_DiamondExchange_Req", body), kServed);
            return before - wealth(Diamond);
        };
        double singly = 0;
        for (int time = 0; time < 6; ++time) singly += buy(1);
        // Forgets the purchases so far, so that the six at once start from the same price as the
        // first single one.
        role().game.store("ExchangeInfo", Value::record());
        EXPECT_EQ(buy(6), singly);
    }
}

/// A level of refining takes more on the one than on the other.
TEST_F(ForgedRequests, RefiningThatPassesOnKeepsItsWorth) {
    constexpr int kCheap = 1040301, kDear = 1040101;
    const Value cheap = put(kCheap, 80, 20), dear = put(kDear, 80, 0);
    // Makes sure of the premise: the same 20 levels are worth more on the dear piece. Otherwise
    // the levels wouldn't have to shrink on the way there.
    ASSERT_LT(refiningWorth(piece(cheap)), refiningWorth([&] {
                  EquipEntry same = piece(dear);
                  same.CLevel = 20;
                  return same;
              }()));
    const double worth = refiningWorth(piece(cheap));
    const auto pass = [&](const Value& from, const Value& to) {
        EXPECT_EQ(refusalOf("WS_Equip_Chuangong_Req", Value::record({{"SrcSlot", from}, {"DstSlot", to}})),
                  kServed);
    };
    pass(cheap, dear);
    EXPECT_EQ(refiningWorth(piece(dear)), worth);
    EXPECT_LT(piece(dear).CLevel, 20);
    EXPECT_EQ(refiningWorth(piece(cheap)), 0);
    // The way back must give exactly 20 levels again, so nothing may be lost to rounding in
    // between.
    pass(dear, cheap);
    EXPECT_EQ(piece(cheap).CLevel, 20);
}

TEST_F(ForgedRequests, WhoServesAHeroDoesntFight) {
    const std::vector<int> fighters = role().game.Formation.Layout;
    const auto servant = std::ranges::find_if(role().game.HeroList, [&](const HeroEntry& hero) {
        return !std::ranges::count(fighters, hero.id());
    });
    // Entries that aren't above 0 are no heroes, so the first real one is taken as the master.
    const int id = servant->id(), master = *std::ranges::find_if(fighters, [](int hero) { return hero > 0; });
    HeroEntry serving = *servant;
    serving.PartnerInfo.MasterTid = master;
    role().game.HeroList.put(serving);
    // The servant takes the master's place, so no hero stands in the layout twice.
    std::vector<int> layout = fighters;
    std::ranges::replace(layout, master, id);
    const Value body = Value::record({{"TechId", 0}, {"GodId", 0}, {"Layout", toValue(layout)}});
    EXPECT_EQ(refusalOf("WS_Formation_Save_Req", body), EErrorCode::HeroServes);
}

TEST_F(ForgedRequests, FreePlacesAtTheMinesCountOnceADayAndAttacksAreSoldByVipLevel) {
    const auto move = [&] {
        // Asks for each point in the table and ignores refusals; what counts is the score
        // afterwards. A second round on the same day must leave it as it was.
        for (const qyMinenodeRecord& point : g_MinenodeTable.records())
            ask("WS_MineWar_OccupyEmptyPoint_Req", Value::record({{"PointId", point.id}}));
        return kMines.of(role()).Score;
    };
    const int once = move();
    EXPECT_GT(once, 0);
    EXPECT_EQ(move(), once);
    clock.now += kSecondsADay;
    EXPECT_GT(move(), once);

    const auto buy = [&] { return refusalOf("WS_MineWar_BuyCount_Req", Value::record()); };
    role().game.BaseInfo.VipLevel = 1;
    for (int time = 0; time < 5; ++time) EXPECT_EQ(buy(), kServed);
    EXPECT_EQ(buy(), EErrorCode::ExchangedOut);
    // The five purchases are used up by now, yet the answer is LevelLocked, so the VIP level is
    // looked at before the count.
    role().game.BaseInfo.VipLevel = 0;
    EXPECT_EQ(buy(), EErrorCode::LevelLocked);
}

TEST_F(ForgedRequests, NoFightTakesMoreThanTheBossHas) {
    clock.now += 600;
    const Value started = ask("WS_WorldBoss_StartFight_Req")["RetData"];
    ASSERT_TRUE(started.has("BattleInfo"));
    // Properly signed and served, though HurtHp is the largest double there is. The damage that
    // the ranking shows must still be below 1e9.
    Value report = Value::record({{"RandomSeed", started["BattleInfo"]["RandomSeed"]},
                                  {"FightCount", started["FightCount"]},
                                  {"HpPercent", 1},
                                  {"HurtHp", std::numeric_limits<double>::max()}});
    sign(report);
    ASSERT_EQ(refusalOf("WS_WorldBoss_FightResult_Req", report), kServed);
    const double hurt = ask("WS_WorldBoss_DamageRank_Req")["RetData"]["SelfHurtHp"].number();
    EXPECT_GT(hurt, 0);
    EXPECT_LT(hurt, 1e9);
}

TEST_F(ForgedRequests, FramesAndAwardsAreEarned) {
    role().game.BaseInfo.VipLevel = 0;
    EXPECT_EQ(refusalOf("WS_Common_ActHeadBorderId_Req", Value::record({{"HeadBorderId", 1}})),
              EErrorCode::TaskNotDone);
    role().game.BaseInfo.VipLevel = 15;
    EXPECT_EQ(refusalOf("WS_Common_ActHeadBorderId_Req", Value::record({{"HeadBorderId", 1}})), kServed);
}

TEST_F(ForgedRequests, NamesAreOnesOwnAndTextsKeepToWhatWindowsAllow) {
    const auto rename = [&](const std::string& name) {
        // Emptied before each renaming, so that the last one doesn't hold up the next.
        role().game.store("CDInfo", Value::record());
        return refusalOf("WS_Common_SetRoleName_Req", Value::record({{"RoleName", name}}));
    };
    EXPECT_EQ(rename("汉寿亭侯"), kServed);
    EXPECT_EQ(rename("汉寿亭侯"), EErrorCode::NameTaken) << "nothing is paid for the own name";
    std::string longest;
    for (int letter = 0; letter < 17; ++letter) longest += "羽";
    EXPECT_EQ(rename(longest), EErrorCode::IllegalRequest);
    // This name is short enough, so it is refused for the invisible character between the other
    // two.
    EXPECT_EQ(rename("云\xE2\x80\xAE长"), EErrorCode::IllegalRequest) << "turns what follows";

    // A second player on the same server, to whom the first one's name is refused as well.
    session = connect();
    enter("caocao");
    EXPECT_EQ(rename("汉寿亭侯"), EErrorCode::NameTaken);
    EXPECT_EQ(refusalOf("WS_HeroComment_AddComment_Req",
                        Value::record({{"HeroTemplateId", 2001}, {"Content", "a\x01"}})),
              EErrorCode::IllegalRequest);
}

}  // namespace
