/*
 * Binds the table of feature unlocks to its design data and checks its chapters, unlock texts and
 * waiting notices.
 */
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/common/DesignData.h"

TABLE(g_FunctionUnlockTable, "city/functionUnlock");

CHECKS() {
    Rows(g_FunctionUnlockTable, &qyFunctionUnlockRecord::id)
        .need("chapter", isChapter, &qyFunctionUnlockRecord::requireForce)
        .needTold(&qyFunctionUnlockRecord::unlockDesc, &qyFunctionUnlockRecord::requireForce)
        .needTold(&qyFunctionUnlockRecord::unlockDesc, &qyFunctionUnlockRecord::requireLevel)
        // The device remembers waiting notices only up to that feature.
        .need(
            "waiting notice for feature", [](int id) { return id <= static_cast<int>(EFuncType::Follower); },
            [](const auto& function) {
                // Only a feature whose notice waits hands over its id; the others give 0. A
                // feature numbered after Follower therefore can't have a showTime of 1.
                return Ids{function.showTime == 1 ? static_cast<int>(function.id) : 0};
            });
}
