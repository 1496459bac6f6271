#include "tables/vip/qyVipShopTable.h"

#include "base/text/qyLanguage.h"

const std::string& qyVipShopTable::getGoodName(int goodsId) const {
    const std::string& name = getOrEmpty(goodsId).goodsName;
    return name.empty() ? getStringTable(10497) : name;
}
