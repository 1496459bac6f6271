#pragma once
#include "base/data/CsvTable.h"
#include "tables/common/Award.h"

/// The award for having come on so many days.
struct qyActLoginDiamondRecord {
    int day = 0;
    Award award;
};

/// Asked with the days on which the player has come, and the last one whose award is taken.
class qyActLoginDiamondTable final : public KeyedTable<&qyActLoginDiamondRecord::day> {
public:
    int getMaxDay() const { return highest(&Record::day); }
    /// The latest day whose award waits; 0 for none.
    int showFingerDay(int reached, int taken) const {
        int latest = 0;
        for (const Record& record : records()) {
            if (record.day > taken && record.day <= reached) latest = std::max(latest, record.day);
        }
        return latest;
    }
    /// The next day with an award; 0 after the last.
    int showWaitDay(int reached) const {
        int next = 0;
        for (const Record& record : records()) {
            if (record.day > reached && (next == 0 || record.day < next)) next = record.day;
        }
        return next;
    }
    int getGettedDiamond(int taken) const { return sumOfDays(0, taken); }
    int getCanGetDiamond(int taken) const { return sumOfDays(taken, getMaxDay()); }

private:
    int sumOfDays(int after, int last) const {
        int sum = 0;
        for (const Record& record : records()) {
            if (record.day > after && record.day <= last) sum += record.award.awardCount;
        }
        return sum;
    }
};
extern qyActLoginDiamondTable g_ActLoginDiamondTable;
