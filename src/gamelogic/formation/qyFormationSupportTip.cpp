#include "gamelogic/formation/qyFormationSupportTip.h"

#include "gamebase/window/Parts.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "tables/bag/qyItemTable.h"

namespace {

constexpr std::size_t kBlessingRows = 5;

double secondsLeft(const Value& blessing) {
    return blessing["EndTm"].number() - g_Self->kTimeHandler->getServerTime();
}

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
    Parts tip(node.shared_from_this(), "support tip");
    for (const auto partner : {EParterAttrType::Attack, EParterAttrType::Defend, EParterAttrType::HP})
        tip.setText(fmt::format("lbSupport.{}", static_cast<int>(partner)),
                    g_Self->kFormation->getPartPropertyAdd(partner));

    const Value::List blessings = activeBlessings();
    tip.setShown("lbNoBlessing", blessings.empty());
    for (std::size_t i = 0; i < kBlessingRows; ++i) {
        Parts row(tip.part(fmt::format("blessing.{}", i + 1)).shared_from_this(), "blessing");
        row.root().setVisible(i < blessings.size());
        if (i >= blessings.size()) continue;
        const auto attribute = static_cast<EAttrType>(blessings[i]["AttrType"].integer());
        row.setText("lbBlessing",
                    fmt::format("{}+{}%", getItemPropStr(attribute), blessings[i]["Addition"].text()));
        row.countDown("lbTime", secondsLeft(blessings[i]));
    }
    node.setVisible(true);
    arrange(node);
}
