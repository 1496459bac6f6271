/*
 * Gathers from tables and settings which places give which item, and enters them in
 * g_GetWayItemTable. Sources with plain award lists share one template; campaign levels, artifacts
 * and world nodes have rules of their own. Apart from campaign drops, an item is entered once for
 * each kind of place, however many rows give it.
 */
#include "tables/bag/ItemWays.h"

#include "tables/bag/qyGetWayItemTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/common/qyDataConfig.h"
#include "tables/tower/qyScoreAwardTable.h"
#include "tables/trial/qyHeroTrialDegreeTable.h"
#include "tables/vip/qyVipTable.h"
#include "tables/world/qyWorldNodeTable.h"

namespace {

using enum EItemGetWayType;

// The accessor goes through std::invoke, so it may be a member pointer, as for typed records, or a
// callable, as for settings.
template <class Rows, class AwardsOf>
void add(EItemGetWayType way, const Rows& rows, AwardsOf awardsOf) {
    for (const auto& row : rows) {
        for (const Award& award : std::invoke(awardsOf, row)) g_GetWayItemTable.addItem(way, award);
    }
}

// Settings are untyped values, so their awards are read by member name. The lambda keeps only the
// pointer, which is why callers pass string literals.
auto awardsIn(const char* member) {
    return [member](const Value& row) { return readAwards(row[member]); };
}

void addArtifacts() {
    for (const auto& item : g_ItemTable.records()) {
        if (item.subType == static_cast<int>(EMaterialType::Artifact))
            g_GetWayItemTable.addItemNewWaysShop(item.id, GetWay_ArtifactWheel, ECommonAwardType::Item);
    }
}

void addWorldNodes() {
    for (const auto& node : g_WorldNodeTable.records()) {
        if (node.hasOutput()) g_GetWayItemTable.addItem(GetWay_WorldNode, node.resOut);
    }
}

}  // namespace

void registerItemWays(const qyDataConfig& config) {
    // Starting from an empty table keeps a second load from doubling the campaign drops. It also
    // discards whatever was entered before, so other ways have to come after this call.
    g_GetWayItemTable = {};
    for (const auto& level : g_ForceSetTable.records()) g_GetWayItemTable.addItem(level);
    addArtifacts();
    add(GetWay_VipGift, g_VipTable.records(), &qyVipRecord::vipGift);
    add(GetWay_PataJiFen, g_PataScoreAwardTable.records(), &qyScoreAwardRecord::awardList);
    add(GetWay_YuanzhengJiFen, g_BgzScoreAwardTable.records(), &qyScoreAwardRecord::awardList);
    add(GetWay_Trial, g_HeroTrialDegreeTable.records(), &qyHeroTrialDegreeRecord::awardList);
    addWorldNodes();
    add(GetWay_Yuanzheng, config.kBgzCommonTable["levelList"].items(), awardsIn("levelAward"));
    add(GetWay_WishTurn, config.m_kActWishTurntable["randSlot"].items(), awardsIn("itemList"));
}
