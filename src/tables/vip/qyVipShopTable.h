#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"
#include "tables/vip/VipEnums.h"

/// Something that is sold for real money or purple diamonds.
struct qyVipShopRecord {
    int id = 0;
    int channel = 0;
    LocText goodsName;
    EVipGoodsType goodsType{};
    int ccy = 0;
    /// What the store calls it.
    std::string google_product;
    int price = 0;
    int purplePrice = 0;
    /// The VIP growth that it adds.
    int exp = 0;
    int purpleDiamond = 0;
    int firstPurpleDiamond = 0;
    int refreshType = 0;
    int diamond = 0;
    /// On top, with the first purchase and with later ones.
    int firstDiamond = 0;
    int followDiamond = 0;
    int dailyDiamond = 0;
    std::vector<Award> awardList;
    bool isHot = false;
    std::string icon;
    std::string gameShow;
    /// How many hours a growth gift is offered, and what the player must have reached.
    int countDown = 0;
    int triggerCondition = 0;
    LocText desc;
};

class qyVipShopTable final : public KeyedTable<&qyVipShopRecord::id> {
public:
    /// "钻石" for what has no name of its own.
    const std::string& getGoodName(int goodsId) const;
    List subscribeItems() const { return having(&Record::goodsType, EVipGoodsType::Subscribe); }
};
extern qyVipShopTable g_VipShopTable;
