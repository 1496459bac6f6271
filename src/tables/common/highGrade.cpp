/*
 * An award is of high grade by its type alone, or by the quality of the item under its id.
 */
#include "tables/common/highGrade.h"

#include "tables/bag/qyItemTable.h"

bool isHighGrade(const Award& award) {
    using enum ECommonAwardType;
    const qyItemRecord* item = g_ItemTable.getRecord(award.awardId);
    return award.isHero() || award.awardType == Diamond || award.awardType == BarMoney ||
           (item && item->quality >= EItemQuality::Golden);
}
