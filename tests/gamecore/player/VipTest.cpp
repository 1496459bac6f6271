/*
 * Checks which VIP gifts, growth offers and subscriptions are open to the player. The tests write
 * the stored records directly and set the server clock, and the handler works out its answers from
 * both when asked. Further tests hold the trigger conditions and privilege texts of the tables
 * against players of a known state.
 */
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/vip/GrowthOffer.h"
#include "gamecore/player/vip/qyVipHandler.h"
#include "tables/rank/qyOfficeTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tables/vip/qyVipShopTable.h"
#include "tables/vip/qyVipTequanTable.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using enum E_GROWTH_TYPE;

class VipTest : public PlayerTest {
protected:
    qyVipHandler& vip() { return *g_Self->kVipHandler; }
    // Replaces all growth gift records and sets the clock to 1000, so the end times in the tests
    // are to be read against that second.
    void offer(std::string_view records) {
        g_GameData.store("VipInfo.GrowthGift", Value::record({{"BuyRecordList", json(records)}}));
        g_Self->kTimeHandler->setServerTime(1000);
    }

    static bool isOffered(const GrowthOffer& gift) {
        return gift.isReached(g_VipShopTable.getOrEmpty(gift.goodsId).triggerCondition);
    }
};

TEST_F(VipTest, ASubscriptionRunsFromItsFirstSecondToItsLast) {
    g_Self->kTimeHandler->setServerTime(1000);
    // Both ends count: a subscription from 1000 to 1000 runs at 1000. A start of 0 means there is
    // none, although 0 to 2000 would include the moment.
    for (const auto& [start, end, runs] :
         {std::tuple(1000, 1000, true), {1001, 2000, false}, {1, 999, false}, {0, 2000, false}}) {
        g_GameData.store("VipInfo.Subscribe", Value::record({{"StartTime", start}, {"EndTime", end}}));
        EXPECT_EQ(vip().bSubscribe(), runs) << start;
    }
}

TEST_F(VipTest, LevelGiftsAreMarkedUpToThePlayersLevel) {
    enter(
        R"({"BaseInfo": {"VipLevel": 2}, "VipInfo": {"VipGift": [{"Level": 1, "State": 2}, {"Level": 3, "State": 1}]}})");
    // Gift 1 was taken and gift 3 waits, but the player's level 2 doesn't reach it yet.
    EXPECT_FALSE(vip().hasVipLevelGift());
    EXPECT_EQ(vip().getVipGiftDetailByLevel(3).State, ClaimState::Waiting);
    EXPECT_FALSE(vip().canBuyLevelGift(3));
    g_GameData.BaseInfo.VipLevel = 3;
    EXPECT_TRUE(vip().hasVipLevelGift());
    EXPECT_FALSE(vip().canBuyLevelGift()) << "without diamonds";
    // Without an argument the method looks for any gift that can be bought, with one just for that
    // level.
    g_GameData.Wealth.set(ECommonAwardType::Diamond, 180);
    EXPECT_TRUE(vip().canBuyLevelGift() && vip().canBuyLevelGift(3));
}

TEST_F(VipTest, TheOpenGiftFollowsTheOffersAndThatOfAKindItsOwnOrder) {
    // At 1000 the first is bought and the second is over, since an offer ends with its EndTm.
    // 40031 has one second left and comes first in the list; asked by kind, E_LEVEL gives 40027
    // although it stands last.
    offer(
        R"([{"GoodsId": 40025, "BuyCount": 1, "EndTm": 5000}, {"GoodsId": 40026, "BuyCount": 0, "EndTm": 1000},
              {"GoodsId": 40031, "BuyCount": 0, "EndTm": 1001}, {"GoodsId": 40027, "BuyCount": 0, "EndTm": 5000}])");
    EXPECT_EQ(vip().getGrowthGift().offer.value().GoodsId, 40031);
    EXPECT_EQ(vip().getGrowthGiftByType(E_LEVEL).value().GoodsId, 40027);
    EXPECT_FALSE(vip().getGrowthGiftByType(E_PATA));
    offer(R"([{"GoodsId": 40060, "BuyCount": 0, "EndTm": 5000}])");
    EXPECT_EQ(vip().getGrowthGift().kind, E_FV);
    offer("[]");
    // With no offer the kind still reads E_LEVEL, so offer has to be checked before kind is used.
    EXPECT_FALSE(vip().getGrowthGift().offer);
    EXPECT_EQ(vip().getGrowthGift().kind, E_LEVEL);
}

TEST_F(VipTest, AHeroAsItComesBringsNoGrowthGift) {
    enter(R"({"HeroList": [{"HeroBaseInfo": {"TemplateId": 2001, "Level": 8, "Quality": 1, "Star": 1}}]})");
    EXPECT_TRUE(std::ranges::none_of(growthOffers(E_HERO), isOffered));
}

TEST_F(VipTest, WhoReachesTheTopIsOfferedEveryGiftOnTheWay) {
    g_GameData.BaseInfo.Level = MAX_ROLE_LEVEL;
    g_GameData.store("PataInfo", json(fmt::format(R"({{"BaseInfo": {{"BestLayer": {}}}}})",
                                                  g_PataLayerBaseTable.number())));
    g_GameData.store("CrossServerBaseInfo", json(R"({"BaseStateInfo": {"State": 1}})"));
    g_GameData.store("OfficeBaseInfo", Value::record({{"OfficeId", g_OfficeTable.getMaxLevel()}}));
    for (const E_GROWTH_TYPE kind : {E_LEVEL, E_PATA, E_OFFICE}) {
        for (const GrowthOffer& gift : growthOffers(kind)) EXPECT_TRUE(isOffered(gift)) << gift.goodsId;
    }
}

TEST_F(VipTest, EveryLevelHasItsPrivilegesInWords) {
    const auto first = g_VipTequanTable.getVipLevelDesc(1);
    ASSERT_EQ(first.size(), 22u);
    EXPECT_NE(first[0], "");
    // The joined text is empty just when both are: a privilege the level lacks keeps its place in
    // the list as an empty text.
    EXPECT_EQ(first[1] + first[2], "");
    EXPECT_TRUE(g_VipTequanTable.getVipLevelDesc(21).empty());
    EXPECT_EQ(g_VipShopTable.getGoodName(1), "钻石");
    for (const auto* goods : g_VipShopTable.subscribeItems())
        EXPECT_EQ(goods->goodsType, EVipGoodsType::Subscribe);
}

}  // namespace
