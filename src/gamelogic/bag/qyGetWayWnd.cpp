/*
 * Decides which window explains how to get an item, and implements the plain one. openGetWay sends
 * items with a recipe to the compose window and others to qyGetWayWnd. That window first settles
 * whether the whole item or its fragments are sought, since icon, name and count depend on it, and
 * then has showWays list the places.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/bag/qyEquipFragHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/itemTexts.h"
#include "gamelogic/bag/qyGetWayItem.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "platform/Log.h"
#include "tables/bag/qyEquipQualityUpgradeTable.h"

namespace {

/// What has no steps of quality, as gems and suits, counts as the item table has it.
std::string mainAttributesOf(const qyItemRecord& item) {
    // Without a step the factor is 1, which leaves the bonuses as the table has them.
    const auto* step = g_EquipQualityUpgradeTable.getRecord(item.qualityUpgradeId, item.quality);
    std::string text;
    for (const AttributeBonus& bonus : item.mainAttrList)
        text += bonusText(bonus, ":", step ? step->attrPhase : 1) + " ";
    return text;
}

/// Of a piece the fragments, with how many it takes, once the player needs or has any.
Award soughtFor(int templateId, const Award& need) {
    // Kept as it is, so the caller's own count is the one shown after the slash.
    if (need.awardType == ECommonAwardType::EquipFrag) return need;
    if (!g_Self->kEquipFragHandler->getEquipFragData(templateId)) return {ECommonAwardType::Item, templateId};
    return {ECommonAwardType::EquipFrag, templateId,
            qyEquipFragHandler::getEquipComposeNeeds(templateId).frags};
}

// For fragments held and sought, as 3/20; for an item just the number held.
std::string heldOf(const Award& sought) {
    if (!sought.isFragment())
        return std::to_string(g_Self->kBagItemHandler->getItemCountByTemplateId(sought.awardId));
    return fmt::format("{}/{}", g_Self->kEquipFragHandler->getEquipFragCount(sought.awardId),
                       sought.awardCount);
}

/// Where an item or the fragments of a piece can be had.
class qyGetWayWnd : public qyBaseWnd {
public:
    qyGetWayWnd() : qyBaseWnd("bag/get_way") {}

    void refresh(int templateId, qyBaseWnd* from, Award need) {
        const Award sought = soughtFor(templateId, need);
        part<qyItem>("icon").refreshAward(sought, {.name = false, .count = false});
        const qyItemRecord* item = g_ItemTable.getRecord(templateId);
        // Only the icon has been refreshed by now. The texts and the list keep their earlier
        // content.
        if (!item) return platform::logWarning("error item template id: {}", templateId);
        // Goes first, because for fragments the next line replaces the text it sets.
        showItemName(part<Label>("lbItemName"), *item);
        if (sought.isFragment()) setText("lbItemName", formatText(texts::FragmentsOf, item->name.text));
        setText("lbMainAttr", mainAttributesOf(*item));
        setText("lbSubAttr", qyItemTable::calEquipSuit(item->subAttrList));
        setText("lbCount", getStringTable(item->subAttrList.empty() ? texts::Owned : texts::OwnedCount) +
                               heldOf(sought));

        // Passes the caller's need, not `sought`: showWays drops the ways to whole pieces when
        // fragments are needed, which should happen only if the caller asked for fragments.
        showWays(*this, g_Self->kGetWayHandler->getWays(templateId), from, need);
    }
};

const RegisterWnd<qyGetWayWnd> registered(showGetWayWnd);

}  // namespace

// An unknown id opens nothing. The compose window receives only the count of the need, not its
// type or id.
void openGetWay(int templateId, qyBaseWnd* from, const Award& need) {
    const qyItemRecord* item = g_ItemTable.getRecord(templateId);
    if (!item) return;
    if (item->itemCompose.empty())
        showGetWayWnd(templateId, from, need);
    else
        showComposeWnd(templateId, from, need.awardCount);
}

void openGetWay(int templateId, qyBaseWnd* from) { openGetWay(templateId, from, {}); }
