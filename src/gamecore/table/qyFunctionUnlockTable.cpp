#include "gamecore/table/qyFunctionUnlockTable.h"

/// By the level that opens them.
void qyFunctionUnlockTable::afterLoad() {
    sortRecords([](const auto& function) { return std::pair(function.requireLevel, function.id); });
}
