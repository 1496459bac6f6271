/*
 * Fills the tip with the bonuses of the three partner places and with the legion blessings still
 * running, then shows and arranges it. The blessings come from the legion's detail, which may not
 * have been told yet; a player without a legion simply gets the line for no blessing.
 */
#include "gamelogic/formation/qyFormationSupportTip.h"

#include "gamebase/window/Parts.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "tables/bag/qyItemTable.h"

namespace {

using Blessing = LegionDetail::Blessing;

std::vector<Blessing> activeBlessings() {
    if (!g_Self->kLegionHandler->isInLegion()) return {};
    // value_or gives a copy, so erasing the expired ones leaves the handler's own list as it was.
    auto active = g_Self->kLegionHandler->detail().LegionBless.value_or(std::vector<Blessing>());
    std::erase_if(active, [](const Blessing& blessing) { return !blessing.isActive(serverNow()); });
    return active;
}

}  // namespace

void showFormationSupportTip(Node& node) {
    const qyLegionHandler& legion = *g_Self->kLegionHandler;
    // Not yet known is different from none: a member with an unset list gets no tip at all, while
    // an empty list shows lbNoBlessing.
    if (legion.isInLegion() && !legion.detail().LegionBless) return node.setVisible(false);
    Parts tip(node);
    for (const auto partner : {EParterAttrType::Attack, EParterAttrType::Defend, EParterAttrType::HP})
        tip.setText(fmt::format("lbSupport.{}", static_cast<int>(partner)),
                    g_Self->kFormation->getPartPropertyAdd(partner));

    const std::vector<Blessing> blessings = activeBlessings();
    tip.setShown("lbNoBlessing", blessings.empty());
    // A blessing with an addition of 5 reads as its property's name followed by "+5%", above the
    // time it has left.
    tip.fillPlaces("blessing.", blessings, [](Parts& row, const Blessing& blessing) {
        row.setText("lbBlessing",
                    fmt::format("{}+{}%", getItemPropStr(blessing.AttrType), numberText(blessing.Addition)));
        row.countDown("lbTime", secondsUntil(blessing.EndTm));
    });
    node.setVisible(true);
    arrange(node);
}
