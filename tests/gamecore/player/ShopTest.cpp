/*
 * Checks how the shop handler keeps the offers the server sends, when it calls them outdated and
 * how it counts the player's stock of a good. Offers are judged against the server clock at the
 * time they arrived, so a test sets the time first and then calls tellShops. A list makes shops
 * known, and a detail answer replaces the goods of a known shop.
 */
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/shop/Events.h"
#include "gamecore/player/shop/qyShopHandler.h"
#include "tests/Warnings.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// The shops renew their offers at 9, 12, 18 and 21 o'clock.
class ShopTest : public PlayerTest {
protected:
    ShopTest() {
        enter(R"({"GameEnvInfo": {"TimeZone": 8}, "Wealth": {"Gold": 300},
                           "HeroFragList": [{"TemplateId": 2002, "Count": 7}], "BagItemList": [{"TemplateId": 2040201, "Count": 4}]})");
    }

    qyShopHandler& shops() { return *g_Self->kShopHandler; }
    // Takes local time and subtracts the eight hours of the zone given in the constructor. Hours
    // before 8 go negative and land in the previous UTC day, which is right. setTime(10, 9) gives
    // 864000 + 3600 = 867600.
    void setTime(int day, int hour, int minute = 0, int second = 0) {
        g_Self->kTimeHandler->setServerTime(day * 86400 + (hour - 8) * 3600 + minute * 60 + second);
    }
    void tellShops() {
        shops().updateShopList(
            json(R"({"AllShopList": [{"ShopType": 1, "ItemList": [{"ShopIndex": 1101}, {"ShopIndex": 1105}]},
                                                        {"ShopType": 2, "ItemList": []}]})"));
    }
};

TEST_F(ShopTest, KnowsWhenItsOffersAreOld) {
    setTime(10, 8, 59, 59);
    EXPECT_TRUE(shops().needRefreshShop(EShopType::Normal)) << "never told";
    tellShops();
    EXPECT_FALSE(shops().needRefreshShop(EShopType::Normal));
    setTime(10, 9);
    EXPECT_TRUE(shops().needRefreshShop(EShopType::Normal));
    // Told at 9:00:00, the offers last through 11:59:59.
    tellShops();
    setTime(10, 11, 59, 59);
    EXPECT_FALSE(shops().needRefreshShop(EShopType::Normal));
    // By the hour alone, 11 lies in the same span from 9 to 12 as the last list, so the day has to
    // be compared too.
    setTime(11, 11);
    EXPECT_TRUE(shops().needRefreshShop(EShopType::Normal))
        << "a day later, at an earlier hour than it has now";
}

TEST_F(ShopTest, CountsDownToTheNextOffersEvenOverMidnight) {
    // After 21 o'clock the next renewal is at 9 the following day, hence 12 hours.
    for (const auto& [hour, seconds] : {std::pair(8, 3600), {9, 3 * 3600}, {20, 3600}, {21, 12 * 3600}}) {
        setTime(10, hour);
        EXPECT_EQ(shops().getNextRefreshTime(EShopType::Mystery), seconds) << hour;
    }
    EXPECT_EQ(shops().getNextRefreshTime(EShopType{}), 0) << "no such shop";
}

TEST_F(ShopTest, TakesOverWhatTheServerTells) {
    listen(qyGameEvent::Event_Update_Shop);
    tellShops();
    // The new list takes the place of the old one, so 1101 is gone afterwards. The detail for a
    // shop missing from the list raises no event.
    shops().updateShopDetail(json(R"({"ShopType": 1, "ItemList": [{"ShopIndex": 1102, "IsSold": true}]})"));
    shops().updateShopDetail(json(R"({"ShopType": 7, "ItemList": [{"ShopIndex": 7201}]})"));
    EXPECT_EQ(heard.size(), 2u) << "a shop that wasn't known stays unknown";
    EXPECT_FALSE(shops().getShopData(EShopType::World));
    EXPECT_FALSE(shops().getShopItemByShopIndex(EShopType::Normal, 1101));
    ASSERT_TRUE(shops().getShopItemByShopIndex(EShopType::Normal, 1102));
    EXPECT_TRUE(shops().getShopItemByShopIndex(EShopType::Normal, 1102)->IsSold);

    expectWarning("invalid allShopInfo");
    expectWarning("invalid shopInfo");
    shops().updateShopList({});
    shops().updateShopDetail("sold out");
    EXPECT_EQ(shops().getShopListByType(EShopType::Normal).size(), 1u);
    EXPECT_THAT(shops().getShopListByType(EShopType::World), IsEmpty());
}

TEST_F(ShopTest, CountsWhatThePlayerOwnsOfAGood) {
    using enum ECommonAwardType;
    // The kind decides where to look: fragments, bag or wealth. The id 2002 counts 7 as a fragment
    // but 0 as a hero, and a kind that can't be owned gives 0.
    EXPECT_EQ(shops().gethaveShopItem(HeroFrag, 2002), 7);
    EXPECT_EQ(shops().gethaveShopItem(Item, 2040201), 4);
    EXPECT_EQ(shops().gethaveShopItem(Gold, 0), 300);
    EXPECT_EQ(shops().gethaveShopItem(Hero, 2002), 0);
    EXPECT_EQ(shops().gethaveShopItem(RoleExp, 0), 0);
}

}  // namespace
