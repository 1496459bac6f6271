/*
 * Ties the bag's tables to their data and states what their rows have to fulfil. Most rules
 * concern items: small helpers collect the ids that an item depends on, and the checks put a
 * question to each of them. Questions about sources read g_GetWayItemTable, so the ways have to be
 * entered before the checks run.
 */
#include "tables/bag/qyEquipCuilianUpgradeTable.h"
#include "tables/bag/qyEquipHoleTable.h"
#include "tables/bag/qyEquipQualityTable.h"
#include "tables/bag/qyEquipQualityUpgradeTable.h"
#include "tables/bag/qyEquipSuitTable.h"
#include "tables/bag/qyEquipUpStarTable.h"
#include "tables/bag/qyEquipUpgradeTable.h"
#include "tables/bag/qyGemsComposeTable.h"
#include "tables/bag/qyItemBoxTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/DesignData.h"

TABLE(g_ItemTable, "bag/item");
TABLE(g_ItemBoxTable, "bag/itemBox");
TABLE(g_GemsComposeTable, "bag/gemCompose");
TABLE(g_EquipUpgradeTable, "bag/equipUpgrade");
TABLE(g_EquipQualityTable, "bag/equipQuality");
TABLE(g_EquipQualityUpgradeTable, "bag/equipQualityUpgrade");
TABLE(g_EquipUpStarTable, "bag/equipUpStar");
TABLE(g_EquipCuilianUpgradeTable, "bag/equipCuilianUpgrade");
TABLE(g_EquipHoleTable, "bag/equipHole");
TABLE(g_EquipSuitTable, "bag/equipSuit");

/// Equipment is shown before it is owned. Nobody asks for the key of a box that can't be had.
static Ids wantedFor(const qyItemRecord& item) {
    // Ingredients are wanted whether or not the composed item is shown, as composing needs them.
    Ids wanted = idsOf(item.itemCompose, &qyItemContent::itemId);
    if (item.preShow) wanted.push_back(item.id);
    // The item's own source is tested first, so the key is asked for only when the box itself can
    // be had.
    if (hasSource(item.id)) wanted.push_back(item.key);
    return wanted;
}

/// A piece rises in quality for fragments of its own.
static bool hasFragments(int id) {
    // Fragments are entered under the id of the piece they build, so only the award type tells
    // them from the whole piece. An id without ways gives a count of 0.
    return std::ranges::count(g_GetWayItemTable.getWays(id), ECommonAwardType::EquipFrag,
                              &qyItemWay::itemType) > 0;
}

/// Players read main and secondary attributes as one list.
static Ids namedTwice(const qyItemRecord& item) {
    Ids once, twice;
    for (const auto& [type, addition, value, growth] :
         joined(std::array{item.mainAttrList, item.subAttrList})) {
        // The first sighting goes to once, each later one to twice: attributes 1, 2, 1 leave 1 and
        // 2 in once and 1 in twice.
        const int attribute = static_cast<int>(type);
        (std::ranges::count(once, attribute) ? twice : once).push_back(attribute);
    }
    return twice;
}

CHECKS() {
    // The first question refuses whatever it is asked, so an item passes it only when namedTwice
    // returns nothing. The upgrade group is looked up with White as its second key, because that
    // table is keyed by id and quality and EquipGrowth starts from White. For an item without an
    // upgrade group the fragment check gets 0 in place of an id.
    Rows(g_ItemTable, &qyItemRecord::id)
        .need(
            "room for a second attribute", [](int) { return false; }, namedTwice)
        .need("key", isItem, &qyItemRecord::key)
        .need("suit", hasRow<g_EquipSuitTable>, &qyItemRecord::emboitementId)
        .need("upgrade group", hasRow<g_EquipQualityUpgradeTable, EItemQuality::White>,
              &qyItemRecord::qualityUpgradeId)
        .need("box set", isBoxSet, [](const auto& item) { return setsIn(item.box); })
        .need("fragments of", hasFragments,
              [](const auto& item) { return Ids{item.qualityUpgradeId > 0 ? item.id : 0}; })
        .need("ingredient", isItem,
              [](const auto& item) { return idsOf(item.itemCompose, &qyItemContent::itemId); })
        .need("source of", hasSource, wantedFor)
        .needTold(&qyItemRecord::description,
                  [](const auto& item) { return item.type == EItemType::Material ? item.virtualValue : 0; });
    // A box row keeps type, id and count in separate fields; they are put together as one Award so
    // that the shared check can take them.
    Rows(g_ItemBoxTable, &qyItemBoxRecord::id).needAwards([](const auto& content) {
        return std::vector{Award{content.awardType, content.templateId, content.count}};
    });
    Rows(g_GemsComposeTable, &xkGemsComposeRecord::level)
        .need("gem", isItem, &xkGemsComposeRecord::templateId);
    Rows(g_EquipQualityUpgradeTable, &qyEquipQualityUpgradeRecord::id)
        .needCosts(&qyEquipQualityUpgradeRecord::item);
}
