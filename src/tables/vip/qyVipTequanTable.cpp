/*
 * Copies the description columns of a VIP level into strings; an unknown level gives an empty
 * list.
 */
#include "tables/vip/qyVipTequanTable.h"

std::vector<std::string> qyVipTequanTable::getVipLevelDesc(int vipLevel) const {
    const Record* record = getRecord(vipLevel);
    return record ? std::vector<std::string>(record->vipDescList.begin(), record->vipDescList.end())
                  : std::vector<std::string>();
}
