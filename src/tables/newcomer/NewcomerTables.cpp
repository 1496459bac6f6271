/*
 * Sets up the tables of two newcomer events and the discounts, then checks their awards and task
 * names. Both events share their record types, so one loop over two tables applies the same rules
 * to each.
 */
#include "tables/common/DesignData.h"
#include "tables/newcomer/qyNewerDiscountTable.h"
#include "tables/newcomer/qyNewerTargetAwardTable.h"
#include "tables/newcomer/qyNewerTaskTable.h"
#include "tables/trial/qyHeroTrialBaseTable.h"

TABLE(g_NewerTaskTable, "newcomer/newerTask");
TABLE(g_NewerTargetAwardTable, "newcomer/newerTargetAward");
TABLE(g_NewerDiscountTable, "newcomer/newerDiscount");
TABLE(g_NewerNextTaskTable, "newcomer/newerNextTask");
TABLE(g_NewerNextTargetAwardTable, "newcomer/newerNextTargetAward");

/// The level that heroes or equipment are to reach, beside how many of them.
static int levelOf(const qyNewerTaskRecord& task) { return task.subEvent == "Level" ? task.param2 : 0; }

// Only for "Train" is param2 a trial's id; for other events it means something else and must not
// be looked up there.
static std::string trialOf(const qyNewerTaskRecord& task) {
    return task.event == "Train" ? g_HeroTrialBaseTable.getOrEmpty(task.param2).name.text : "";
}

CHECKS() {
    // A name is held against param1 and also against levelOf: with subEvent "Level", param1 5 and
    // param2 30, the numbers are 5 and 30. For other ways levelOf gives 0.
    for (const auto* tasks : {&g_NewerTaskTable, &g_NewerNextTaskTable})
        Rows(*tasks, &qyNewerTaskRecord::id)
            .needAwards(&qyNewerTaskRecord::awardList)
            .needTold(&qyNewerTaskRecord::name, &qyNewerTaskRecord::param1)
            .needTold(&qyNewerTaskRecord::name, levelOf)
            .needNamed(&qyNewerTaskRecord::name, trialOf);
    for (const auto* targets : {&g_NewerTargetAwardTable, &g_NewerNextTargetAwardTable})
        Rows(*targets, &qyNewerTargetAwardRecord::id).needAwards(&qyNewerTargetAwardRecord::award);
    Rows(g_NewerDiscountTable, &qyNewerDiscountRecord::id).needAwards(&qyNewerDiscountRecord::award);
}
