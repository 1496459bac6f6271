/*
 * Ties the welfare tables and settings to their data, states what the rows must hold, and enters
 * the wish wheel's items among the ways to get an item. The checks and the ways read the same
 * globals that are bound first, so both need loaded data. Each check names the field by which its
 * rows are known.
 */
#include "tables/common/DesignData.h"
#include "tables/welfare/WelfareSettings.h"
#include "tables/welfare/qyActCrazyAnswerLibsTable.h"
#include "tables/welfare/qyActCrazyUpgradeTable.h"
#include "tables/welfare/qyActForceAwardTable.h"
#include "tables/welfare/qyActLoginDiamondTable.h"
#include "tables/welfare/qyActLoginVipTable.h"
#include "tables/welfare/qyActRechargeTotalTable.h"

TABLE(g_ActCrazyUpgradeTable, "welfare/actCrazyUpgrade");
TABLE(g_ActRechargeTotalTable, "welfare/actRechargeTotal");
TABLE(g_ActLoginDiamondTable, "welfare/actLoginDiamond");
TABLE(g_ActLoginVipTable, "welfare/actLoginVip");
TABLE(g_ActCrazyAnswerLibsTable, "welfare/actCrazyAnswerLibs");
TABLE(g_ActForceAwardTable, "welfare/actForceAward");
SETTINGS(kActCommon, "welfare/actCommon");
SETTINGS(m_kActWishTurntable, "welfare/actWishTurntable");
SETTINGS(kOnlineTable, "welfare/actOnlineBox");
SETTINGS(kLuckyDiamondTable, "welfare/actLuckyDiamond");

// Counts from 1, in step with the four answer columns; 0, the default of a row without an answer,
// fails.
static bool isAnswer(int number) { return number >= 1 && number <= 4; }

CHECKS() {
    Rows(g_ActCrazyAnswerLibsTable, &qyActCrazyAnswerLibsRecord::index)
        .need("answer", isAnswer, &qyActCrazyAnswerLibsRecord::answerIndex);
    Rows(g_ActLoginVipTable, &qyActLoginVipRecord::day).needAwards(&qyActLoginVipRecord::AwardList);
    Rows(g_ActCrazyUpgradeTable, &qyActCrazyUpgradeRecord::level)
        .needAwards(&qyActCrazyUpgradeRecord::AwardList);
    Rows(g_ActRechargeTotalTable, &qyActRechargeTotalRecord::target)
        .needAwards(&qyActRechargeTotalRecord::awardList);
    // A row has a single award here, so it is wrapped in a list of one for needAwards.
    Rows(g_ActLoginDiamondTable, &qyActLoginDiamondRecord::day).needAwards([](const auto& day) {
        return std::vector{day.award};
    });
    // The key is itself the chapter's number, so it is checked as one.
    Rows(g_ActForceAwardTable, &qyActForceAwardRecord::fid)
        .need("chapter", isChapter, &qyActForceAwardRecord::fid)
        .needAwards(&qyActForceAwardRecord::awardList);
}

WAYS() {
    for (const WishWheelSettings::Slot& slot : m_kActWishTurntable.randSlot) {
        for (const Value& item : slot.itemList)
            g_GetWayItemTable.addItem(EItemGetWayType::GetWay_WishTurn, readAward(item));
    }
}
