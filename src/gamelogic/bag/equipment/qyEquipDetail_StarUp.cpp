/*
 * Shows what the current star gives and what an attempt at the next one costs, then leaves the
 * attempt to the server. At the highest star the next bonus and the attempt are hidden, and a
 * notice takes their place.
 */
#include "gamebase/widget/StarRow.h"
#include "gamelogic/bag/equipment/EquipPage.h"
#include "gamelogic/common/CostSlot.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/bag/Messages.h"
#include "tables/bag/qyEquipUpStarTable.h"

namespace {

/// Stars by chance, for stones and gold; failures gather luck.
class qyEquipDetail_StarUp : public EquipPage {
public:
    qyEquipDetail_StarUp(qyBaseWnd& window, const ShownEquip& shown) : EquipPage(window, "starUp", shown) {}

private:
    void build() override {
        onAction("btnStarUp", [this] { onStarUp(); });
    }

    void show(const qyItemRecord&) override {
        const bool canRise = equip().Star < g_EquipUpStarTable.getMaxLevel();
        const qyEquipUpStarRecord& star = g_EquipUpStarTable.getOrEmpty(equip().Star);
        showEquipHead(*this, equip());
        part<StarRow>("stars").show(equip().Star);
        setText("bonus.lbNow", "+" + percentText(star.addAttrRate));
        for (const char* name : {"bonus.next", "attempt"}) setShown(name, canRise);
        setShown("lbMax", !canRise);
        // Only below the top, since showAttempt reads the record of the star above: at star 3 it
        // takes the bonus of star 4.
        if (canRise) showAttempt(star);
    }

    void showAttempt(const qyEquipUpStarRecord& star) {
        setText("bonus.lbNext", "+" + percentText(g_EquipUpStarTable.getOrEmpty(star.lvl + 1).addAttrRate));
        // The chance comes in percent and percentText takes a fraction, so 25 is passed as 0.25.
        setText("lbChance", percentText(equipStarChance(equip()) / 100));
        setNumber("lbLuck", equip().SLucky);
        showProgress("barLuck", "lbLuckNeeded", equip().SLucky, star.luckyValue);
        const std::vector<Award> costs = equipStarCosts(star);
        // Relies on the order of equipStarCosts: stones first, gold last, and never an empty list.
        part<CostSlot>("stones").show(costs.front());
        part<CostSlot>("gold").show(costs.back());
    }

    // Sends the slot alone; luck, chance and costs aren't part of the request.
    void onStarUp() { ask::WS_Equip_UpStar_Req(slot()); }
};

}  // namespace

std::unique_ptr<Page> createEquipDetail_StarUp(qyBaseWnd& window, const ShownEquip& shown) {
    return std::make_unique<qyEquipDetail_StarUp>(window, shown);
}
