#include "gamelogic/formation/qyFormationSupportTip.h"

#include "gamebase/window/Parts.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "tables/bag/qyItemTable.h"

namespace {

double secondsLeft(const Value& blessing) { return secondsUntil(blessing["EndTm"]); }

Value::List activeBlessings() {
    if (!g_Self->kLegionHandler->isInLegion()) return {};
    Value::List active = g_Self->kLegionHandler->legionDetail["LegionBless"].items();
    std::erase_if(active, [](const Value& blessing) {
        return blessing["Level"].integer() == 0 || secondsLeft(blessing) <= 0;
    });
    return active;
}

}  // namespace

void showFormationSupportTip(Node& node) {
    const qyLegionHandler& legion = *g_Self->kLegionHandler;
    if (legion.isInLegion() && !legion.legionDetail["LegionBless"].isTable()) return node.setVisible(false);
    Parts tip(node);
    for (const auto partner : {EParterAttrType::Attack, EParterAttrType::Defend, EParterAttrType::HP})
        tip.setText(fmt::format("lbSupport.{}", static_cast<int>(partner)),
                    g_Self->kFormation->getPartPropertyAdd(partner));

    const Value::List blessings = activeBlessings();
    tip.setShown("lbNoBlessing", blessings.empty());
    tip.fillPlaces("blessing.", blessings, [](Parts& row, const Value& blessing) {
        const auto attribute = static_cast<EAttrType>(blessing["AttrType"].integer());
        row.setText("lbBlessing",
                    fmt::format("{}+{}%", getItemPropStr(attribute), blessing["Addition"].text()));
        row.countDown("lbTime", secondsLeft(blessing));
    });
    node.setVisible(true);
    arrange(node);
}
