/*
 * Asks the local server for its shops on behalf of a signed-in role, once at the highest level and
 * once after the role's saved document has been altered and loaded again.
 */
#include <regex>

#include "base/data/Json.h"
#include "protocol/records/Shop.h"
#include "tables/role/qyPlayerUpgradeTable.h"
#include "tests/localserver/ServerFixture.h"

namespace {

class ShopsTest : public LocalServerTest {};

TEST_F(ShopsTest, HaveGoodsForWhoHasReachedTheHighestLevel) {
    enter();
    role().game.BaseInfo.Level = MAX_ROLE_LEVEL;
    const Value told = ask("WS_Shop_GetShopItems_Req")["RetData"]["AllShopInfo"]["AllShopList"];
    const auto shops = readAs<std::vector<ShopInfo>>(told);
    ASSERT_FALSE(shops.empty());
    for (const ShopInfo& shop : shops) EXPECT_FALSE(shop.ItemList.empty()) << static_cast<int>(shop.ShopType);
}

TEST_F(ShopsTest, SellPacksAsLargeAsTheirPriceIsNow) {
    enter();
    const auto offers = [this] {
        return writeJson(ask("WS_Shop_GetShopItems_Req")["RetData"]["AllShopInfo"]);
    };
    const std::string now = offers();
    const std::regex pack(R"(("Item":\{"Count":)\d+)");
    const std::string saved = writeJson(role().document());
    ASSERT_TRUE(std::regex_search(saved, pack));
    // "$01" is group 1 and the 99 after it is plain text, so "Count":5 becomes "Count":99; "$199"
    // would be read as group 19.
    Role older(*readJson(std::regex_replace(saved, pack, "$0199")));
    older.server = role().server;
    role() = older;
    EXPECT_EQ(offers(), now);
}

}  // namespace
