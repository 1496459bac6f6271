/*
 * Registers the grade and ladder tables and the settings of the contest between servers, and
 * checks them against the offices they refer to.
 */
#include "tables/common/DesignData.h"
#include "tables/crossserver/CrossServerSettings.h"
#include "tables/crossserver/qyDanGradingTable.h"
#include "tables/crossserver/qyLadderTable.h"
#include "tables/rank/qyOfficeTable.h"

TABLE(g_DanGradingTable, "crossserver/danGrading");
TABLE(g_LadderTable, "crossserver/ladder");
SETTINGS(m_kCrossServerCfg, "crossserver/crossServerBase");

CHECKS() {
    // The score of each grade is also held against the condition text of its office.
    Rows(g_DanGradingTable, &qyDanGradingRecord::level)
        .need("office", hasRow<g_OfficeTable>, &qyDanGradingRecord::officeId)
        .needTold([](const auto& step) { return g_OfficeTable.getOrEmpty(step.officeId).conditionDesc.text; },
                  &qyDanGradingRecord::score);
    Rows(g_LadderTable, &qyLadderRecord::rank)
        .need("office", hasRow<g_OfficeTable>, &qyLadderRecord::officeId);
    // Text 11395 is tied to the number of ladder rows, so the two must change together.
    needInText(11395, static_cast<double>(g_LadderTable.records().size()));
}
