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

}  // namespace
