/*
 * Defines the king road's global tables and its settings, each with the path of its data, and
 * lists the checks on their contents. The checks name a row by its key and cover the task
 * descriptions and the award lists.
 */
#include "tables/common/DesignData.h"
#include "tables/kingroad/KingRoadSettings.h"
#include "tables/kingroad/qyKingRoadLevelTable.h"
#include "tables/kingroad/qyKingRoadRankTable.h"
#include "tables/kingroad/qyKingRoadWeekScoreTable.h"
#include "tables/kingroad/qyKingRoadWeekTaskTable.h"

TABLE(g_KingRoadLevelTable, "kingroad/kingRoadLevel");
TABLE(g_KingRoadRankTable, "kingroad/kingRoadRank");
TABLE(g_KingRoadWeekScoreTable, "kingroad/kingRoadWeekScore");
TABLE(g_KingRoadWeekTaskTable, "kingroad/kingRoadWeekTask");
// A single set of values instead of keyed rows, so it is read as a struct with described members.
SETTINGS(m_kKingRoadBaseTable, "kingroad/kingRoadBase");

CHECKS() {
    Rows(g_KingRoadWeekTaskTable, &qyKingRoadWeekTaskRecord::taskId)
        .needTold(&qyKingRoadWeekTaskRecord::desc, &qyKingRoadWeekTaskRecord::targetNum);
    // Both tracks are checked, since a level keeps their awards in separate lists.
    Rows(g_KingRoadLevelTable, &qyKingRoadLevelRecord::level)
        .needAwards(&qyKingRoadLevelRecord::awardLow)
        .needAwards(&qyKingRoadLevelRecord::awardHigh);
    Rows(g_KingRoadRankTable, &qyKingRoadRankRecord::rank).needAwards(&qyKingRoadRankRecord::rankAward);
    Rows(g_KingRoadWeekScoreTable, &qyKingRoadWeekScoreRecord::grid)
        .needAwards(&qyKingRoadWeekScoreRecord::award);
}
