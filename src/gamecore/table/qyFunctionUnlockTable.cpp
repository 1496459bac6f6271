#include "gamecore/table/qyFunctionUnlockTable.h"

Columns<qyFunctionUnlockRecord> qyFunctionUnlockTable::columns() const {
    using R = qyFunctionUnlockRecord;
    return {&R::id,   &R::name,         &R::requireForce, &R::requireLevel, &R::showTime,
            &R::icon, &R::functionDesc, &R::unlockDesc,   &R::linkIcon,     &R::linkUrl};
}

/// By the level that opens them.
void qyFunctionUnlockTable::afterLoad() {
    sortRecords([](const auto& function) { return std::pair(function.requireLevel, function.id); });
}
