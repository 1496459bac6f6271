/*
 * Names paid goods, with the word for diamonds where the goods are unknown or their name is empty.
 */
#include "tables/vip/qyVipShopTable.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"

const std::string& qyVipShopTable::getGoodName(int goodsId) const {
    const std::string& name = getOrEmpty(goodsId).goodsName;
    return name.empty() ? getStringTable(texts::Diamond) : name;
}
