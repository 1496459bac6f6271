/*
 * Builds the page that raises a piece's level for gold. show() redraws the level, main attribute
 * and both prices from equip(), and swaps the buttons for a notice once the piece can't rise. Both
 * buttons go through raiseTo(), which takes the level to reach and not the number of steps. The
 * big button takes its price and its target from highestAtOnce(), so the two agree while neither
 * the piece's nor the player's level changes.
 */
#include "base/util/qyUtil.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/equipment/EquipPage.h"
#include "gamelogic/common/CostSlot.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/bag/Messages.h"
#include "tables/bag/EquipAttributes.h"
#include "tables/bag/qyItemTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"

namespace {

constexpr int kLevelsAtOnce = 10;
constexpr int kAtPlayerLevel = 10174, kAtTop = 23126;

/// Levels for gold, one or ten at a time.
class qyEquipDetail_Upgrade : public EquipPage {
public:
    qyEquipDetail_Upgrade(qyBaseWnd& window, const ShownEquip& shown) : EquipPage(window, "upgrade", shown) {}

private:
    void build() override {
        onAction("btnUpgrade", [this] { raiseTo(equip().Level + 1); });
        onAction("btnUpgradeSuper", [this] { raiseTo(highestAtOnce()); });
    }

    void show(const qyItemRecord& item) override {
        const int level = equip().Level;
        // Two separate limits: the end of the upgrade table, and the player's own level, which a
        // piece may reach but not pass.
        const bool canRise = level < g_PlayerUpgradeTable.maxLevel();
        const bool isAtLimit = level >= g_Self->getLevel();
        showEquipHead(*this, equip());
        setNumber("level.lbNow", level);
        setNumber("level.lbNext", level + 1);
        showMainAttribute(item);
        for (const char* name : {"level.next", "attribute.next"}) setShown(name, canRise);
        setShown("actions", canRise && !isAtLimit);
        setShown("lbMax", !canRise || isAtLimit);
        // Where both limits hold, the end of the table is the one told.
        setText("lbMax", getStringTable(canRise ? kAtPlayerLevel : kAtTop));
        part<CostSlot>("priceOnce").show(equipLevelsCost(equip(), level + 1));
        part<CostSlot>("priceSuper").show(equipLevelsCost(equip(), highestAtOnce()));
    }

    void showMainAttribute(const qyItemRecord& item) {
        const EquipEntry::Attributes& attributes = equip().AttrInfo;
        const bool hasOne = !attributes.MAttr.empty() && !item.mainAttrList.empty();
        setShown("attribute", hasOne);
        if (!hasOne) return;
        setText("attribute.lbWhat", getItemPropStr(attributes.MAttr.front().type));
        setNumber("attribute.lbNow", qyUtil::wholeUp(attributes.MAttr.front().value));

        const AttributeBonus& bonus = item.mainAttrList.front();
        // Only the level differs from the present piece. Quality, star and addition are passed on
        // as they are, so the figure shows what this one step brings.
        const double next = equipMainAttribute(
            item, bonus, {equip().Level + 1, equip().Quality, equip().Star, attributes.Addition});
        setText("attribute.lbNext", bonus.AttrAdditionType == EAttrAdditionType::Fixed
                                        ? numberText(qyUtil::wholeUp(next))
                                        : numberText(qyUtil::wholeUp(next * 100)) + "%");
    }

    /// Never less than the next level: what the player can't have yet isn't free.
    int highestAtOnce() const {
        const int level = equip().Level;
        // At level 12, a player of level 30 gets 22, one of level 15 gets 15, and one of level 12
        // gets 13.
        return std::max(std::min(level + kLevelsAtOnce, g_Self->getLevel()), level + 1);
    }

    void raiseTo(int level) const {
        // Checked again at the tap, whatever show() last drew. At the limit the player gets a
        // bubble and no request goes out.
        if (equip().Level >= g_Self->getLevel()) return g_Bubble.bubbleInfo(kAtPlayerLevel);
        ask::WS_Equip_Upgrade_Req(slot(), level);
    }
};

}  // namespace

std::unique_ptr<Page> createEquipDetail_Upgrade(qyBaseWnd& window, const ShownEquip& shown) {
    return std::make_unique<qyEquipDetail_Upgrade>(window, shown);
}
