#include "gamecore/player/newcomer/NewerEvent.h"

#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "tables/newcomer/qyNewerTargetAwardTable.h"
#include "tables/newcomer/qyNewerTaskTable.h"

const Value& NewerEvent::told() const { return g_GameData[record_]; }

bool NewerEvent::isOpen() const { return told()["StartTm"].number() <= serverNow() && leftTime() > 0; }

double NewerEvent::leftTime() const { return told().isTable() ? secondsUntil(told()["EndTm"]) : 0; }

bool NewerEvent::hasTaskGift(int day, int showtype) const {
    return anyRow(told()["TaskList"], [&](const Value& entry) {
        const qyNewerTaskRecord* task = tasks.getRecord(entry["TaskId"].integer());
        return task && isWaiting(entry["State"]) && task->day <= daysBefore + today() &&
               (day == 0 || task->day == daysBefore + day) && (showtype == 0 || task->showtype == showtype);
    });
}

bool NewerEvent::hasScoreGift() const {
    return std::ranges::any_of(targets.records(), [this](const qyNewerTargetAwardRecord& target) {
        return target.id <= score() && !isTargetTaken(target.id);
    });
}
