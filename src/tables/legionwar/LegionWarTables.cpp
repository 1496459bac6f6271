/*
 * Sets up the legion war's tables and settings with their data paths, checks the rows and lists
 * the war's rank awards as ways to get items. Points, road bends and awards are checked by looking
 * up what each row refers to. The two helpers below flatten awards that a row splits over several
 * lists, and serve both the checks and the ways, so that both see the same awards.
 */
#include "tables/common/DesignData.h"
#include "tables/legionwar/LegionWarSettings.h"
#include "tables/legionwar/WarBalanceTables.h"
#include "tables/legionwar/qyWarAchieveAwardTable.h"
#include "tables/legionwar/qyWarBuffTable.h"
#include "tables/legionwar/qyWarMapPointPositionTable.h"
#include "tables/legionwar/qyWarMapPointTable.h"

TABLE(g_WarMapPointTable, "legionwar/mapPoint");
TABLE(g_WarMapPointPositionTable, "legionwar/mapPointPosition");
TABLE(g_WarBuffTable, "legionwar/buff");
TABLE(g_WarAchieveAwardTable, "legionwar/achieveAward");
TABLE(g_WarPlayerScoreAwardTable, "legionwar/balancePlayerRank");
TABLE(g_WarForceWinAwardTable, "legionwar/balanceForceRank");
TABLE(g_WarLegionScoreAwardTable, "legionwar/balanceLegionRank");
SETTINGS(m_kLegionWarBasetable, "legionwar/base");

namespace {

// Copies the winners' awards and appends the losers', so two for a win and one for a defeat give
// three entries. An award that stands in both lists is kept twice.
std::vector<Award> awardsOfRank(const qyWarPlayerScoreAwardRecord& place) {
    std::vector<Award> awards = place.awardList;
    awards.insert(awards.end(), place.failAwardList.begin(), place.failAwardList.end());
    return awards;
}

// Brings the columns of all three offices into one list; which office gets what is lost here, so
// use awardOf for that.
std::vector<Award> awardsOfOffices(const qyWarForceWinAwardRecord& force) { return joined(force.awardList); }

}  // namespace

CHECKS() {
    // Neighbours are looked up in the same table, so a point and the points it names have to be
    // added or removed together.
    Rows(g_WarMapPointTable, &qyWarNodeRecord::pointId)
        .need("point", hasRow<g_WarMapPointTable>, &qyWarNodeRecord::nearIdList)
        .needAwards(&qyWarNodeRecord::resAwardList);
    Rows(g_WarMapPointPositionTable, &qyWarPositionRecord::pointId1)
        .need("point", hasRow<g_WarMapPointTable>, &qyWarPositionRecord::pointId2);
    Rows(g_WarAchieveAwardTable, &qyWarAchieveAwardRecord::id)
        .needAwards(&qyWarAchieveAwardRecord::awardList)
        .needTold(&qyWarAchieveAwardRecord::desc, &qyWarAchieveAwardRecord::target);
    Rows(g_WarBuffTable, &qyWarBuffRecord::buffid)
        .needTold(&qyWarBuffRecord::desc, &qyWarBuffRecord::addition);
    // A function stands in for a member here, because no single field holds all awards of the row.
    Rows(g_WarPlayerScoreAwardTable, &qyWarPlayerScoreAwardRecord::rank).needAwards(awardsOfRank);
    Rows(g_WarForceWinAwardTable, &qyWarForceWinAwardRecord::rank).needAwards(awardsOfOffices);
    Rows(g_WarLegionScoreAwardTable, &qyWarLegionScoreAwardRecord::rank)
        .needAwards(&qyWarLegionScoreAwardRecord::awardList);
}

WAYS() {
    using enum EItemGetWayType;
    // All three rankings count as the same way, whatever the rank or outcome that brings the item.
    addWays(GetWay_Legionwar, g_WarPlayerScoreAwardTable, awardsOfRank);
    addWays(GetWay_Legionwar, g_WarForceWinAwardTable, awardsOfOffices);
    addWays(GetWay_Legionwar, g_WarLegionScoreAwardTable, &qyWarLegionScoreAwardRecord::awardList);
}
