/*
 * Orders the features by opening level, then by id, and publishes the level for legions.
 */
#include "tables/city/qyFunctionUnlockTable.h"

void qyFunctionUnlockTable::afterLoad() {
    sortRecords([](const auto& function) { return std::pair(function.requireLevel, function.id); });
    OPEN_LEGION_LEVEL = getOrEmpty(EFuncType::Legion).requireLevel;
}
