/*
 * Trades fragments and materials for the next quality of the piece. Each refresh starts from the
 * hint and replaces it with the compose panel once the costs are known. A press checks the costs
 * again and either asks the server or tells what is lacking.
 */
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamelogic/bag/equipment/EquipPage.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "platform/Log.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/bag/Messages.h"
#include "tables/common/qyIconHelper.h"

namespace {

constexpr std::size_t kCostSlots = 4;

/// The next quality, for fragments of the piece and materials.
class qyEquipDetail_Compose : public EquipPage {
public:
    qyEquipDetail_Compose(qyBaseWnd& window, const ShownEquip& shown) : EquipPage(window, "compose", shown) {}

private:
    void build() override {
        onAction("btnCompose", [this] { onCompose(); });
    }

    void refresh() override {
        // Has to come before the base refresh, which may lead to show(): when that returns early,
        // the hint is what stays.
        showAlone(part("lbHint"));
        EquipPage::refresh();
    }

    void show(const qyItemRecord&) override {
        if (equip().Quality >= EItemQuality::Black) return;
        std::vector<Award> costs = equipQualityCosts(equip());
        if (costs.empty())
            return platform::logWarning("qyEquipDetail_Compose:refresh invalidId: {}", equip().TemplateId);

        showAlone(part("composePanel"));
        // Fills up with empty awards or cuts to the four places, so two costs become four entries,
        // the last two blank. Paying still goes by the full list.
        costs.resize(kCostSlots);
        showCosts(part("costs"), costs, {.name = true, .owned = true});
        // Same icon, but the frame one quality higher: a piece of quality 3 previews frame 4.
        part<qyItem>("target").refreshOther(qyIconHelper::getItemIconPath(equip().TemplateId), "",
                                            qyColor::getEquipFrameTex(static_cast<int>(equip().Quality) + 1));
        setPicture("spCompose", fmt::format("image/equip/equip_compose{}.png", canCompose() ? 1 : 0));
    }

    bool canCompose() const { return g_Self->kWealthHandler->canPay(equipQualityCosts(equip())); }

    void onCompose() const {
        // The button can be pressed without enough materials; the press then names what is
        // missing.
        if (!canCompose()) return g_Bubble.bubbleInfo(lackOf(equipQualityCosts(equip())));
        ask::WS_Equip_QualityUpgrade_Req(slot());
    }
};

}  // namespace

std::unique_ptr<Page> createEquipDetail_Compose(qyBaseWnd& window, const ShownEquip& shown) {
    return std::make_unique<qyEquipDetail_Compose>(window, shown);
}
