#include "tables/common/DesignData.h"
#include "tables/vip/VipSettings.h"
#include "tables/vip/qyVipShopTable.h"
#include "tables/vip/qyVipTable.h"
#include "tables/vip/qyVipTequanTable.h"

TABLE(g_VipTable, "vip/vip");
TABLE(g_VipTequanTable, "vip/viptequandesc");
TABLE(g_VipShopTable, "vip/vipShop");
SETTINGS(kVipBase, "vip/vipBase");

CHECKS() {
    Rows(g_VipShopTable, &qyVipShopRecord::id).needAwards([](const auto& goods) { return goods.awardList; });
    Rows(g_VipTable, &qyVipRecord::vipLevel).needAwards(&qyVipRecord::vipGift);
}

WAYS() { addWays(EItemGetWayType::GetWay_VipGift, g_VipTable, &qyVipRecord::vipGift); }
