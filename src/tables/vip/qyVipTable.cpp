/*
 * Works out, after loading, the lowest VIP level that grants each of four privileges, so that
 * readers of the fields need not search the table.
 */
#include "tables/vip/qyVipTable.h"

void qyVipTable::afterLoad() {
    const auto lowestWith = [this](auto grants) {
        int lowest = 0;
        // Compares all rows, so their order does not matter: levels 5, 3 and 7 that grant it give
        // 3.
        for (const Record& record : records_)
            if (grants(record) && (lowest == 0 || record.vipLevel < lowest)) lowest = record.vipLevel;
        return lowest;
    };
    minlevelSweepOpenlv = lowestWith([](const Record& record) { return record.saodang10; });
    minheroTrialSweepOpenlv = lowestWith([](const Record& record) { return record.heroTrialSweepbOpen; });
    yuanzhengResetOpenViplv = lowestWith([](const Record& record) { return record.bgzReset > 0; });
    mineBuyOpenVip = lowestWith([](const Record& record) { return record.mineBuyNum > 0; });
}
