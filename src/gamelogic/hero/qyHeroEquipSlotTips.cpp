#include "gamelogic/hero/qyHeroEquipSlotTips.h"

#include <fmt/ranges.h>

#include "base/text/qyLanguage.h"
#include "engine/Stage.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/StarRow.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "platform/Log.h"
#include "protocol/records/EquipSlot.h"
#include "tables/bag/qyItemTable.h"

namespace {

constexpr int kFightValue = 11519;
constexpr float kBesideFinger = 10, kLowest = 80;

Vec2 finger() { return engine::Stage::instance().touchPosition(); }

void takeOff(int heroTemplateId, const EquipEntry& equip) {
    g_WsMsgHandler->WS_Hero_WearEquip_Req(
        toValue(EquipSlot{EEquipSlotType::Hero, heroTemplateId, equip.EquipId}),
        toValue(EquipSlot{EEquipSlotType::Bag}));
}

}  // namespace

bool canWorkOn(const EquipEntry& equip) {
    const qyBagEquipHandler& bag = *g_Self->kBagEquipHandler;
    return bag.getEquipCanEnchant(equip) || bag.getEquipCanJueXing(equip) || bag.getEquipCanCuilian(equip);
}

void setEquipName(const EquipEntry& equip, Label& label) {
    const std::string& name = g_ItemTable.getOrEmpty(equip.TemplateId).name.text;
    label.setText(equip.CLevel != 0 ? fmt::format("{}+{}", name, equip.CLevel) : name);
    label.setColor(qyColor::getItemColor(static_cast<int>(equip.Quality)));
}

qyHeroEquipSlotTips::qyHeroEquipSlotTips(Node& node, qyBaseWnd& window)
    : Parts(node.shared_from_this(), "hero/hero_equip_tips"), window_(window) {
    qyUIEffect::runMoveByAction(part("btnUpgrade_Tag"), 8);
    part<qyItem>("icon").setNeedTip(false);
    onTap("btnTouchTest", [this] {
        if (!part("layer").containsWorld(finger())) hide();
    });
    bind("btnChange", [this](const EquipEntry&) { return showEquipSelectWnd(heroTemplateId_, slot_); });
    bind("btnUpgrade",
         [this](const EquipEntry& equip) { return showEquipDetailWnd(equip, heroTemplateId_); });
    bind("btnUnload", [this](const EquipEntry& equip) {
        takeOff(heroTemplateId_, equip);
        return nullptr;
    });
}

/// The window that an action opens takes the detail window's place for a while.
void qyHeroEquipSlotTips::bind(std::string_view button, std::function<qyBaseWnd*(const EquipEntry&)> action) {
    onTap(button, [this, action] {
        hide();
        const HeroEntry::Worn* worn = g_Self->kHeroHandler->getHeroEquipByPos(heroTemplateId_, slot_);
        if (qyBaseWnd* opened = worn ? action(worn->Equip) : nullptr) opened->setPrevWnd(&window_);
    });
}

void qyHeroEquipSlotTips::refreshEquip(int heroTemplateId, EEquipType slot) {
    heroTemplateId_ = heroTemplateId;
    slot_ = slot;
    const qyHeroHandler& heroes = *g_Self->kHeroHandler;
    const HeroEntry::Worn* worn = heroes.getHeroEquipByPos(heroTemplateId, slot);
    root().setVisible(worn != nullptr);
    if (!worn) return;
    if (!g_ItemTable.getRecord(worn->Equip.TemplateId))
        return platform::logWarning("qyEquipDetail_Detail:refresh invalidId: {}", worn->Equip.TemplateId);

    showPiece(worn->Equip);
    const bool canWork = canWorkOn(worn->Equip);
    RedDot::on(part("btnChange"))
        .setWanted(heroes.hasBestEquipCanChange(*heroes.getHeroByTemplateId(heroTemplateId), slot));
    RedDot::on(part("btnUpgrade")).setWanted(canWork);
    setShown("btnUpgrade_Tag", !canWork && heroes.equipCanUpgrade(*worn));
}

void qyHeroEquipSlotTips::showPiece(const EquipEntry& equip) {
    part<qyItem>("icon").refreshEquip(equip, heroTemplateId_, slot_);
    setEquipName(equip, part<Label>("lbName"));
    setText("lbFightValue", getStringTable(kFightValue) + numberText(equip.FV));
    part<StarRow>("nodeEquipStar").show(equip.Star);
    setShown("nodeEquipStar",
             equip.Quality >= EItemQuality::Purple && !qyFunHelper::isLockNoTip(EFuncType::EquipUpStar));
    setText("lbAttributes",
            fmt::format("{}", fmt::join(qyBagEquipHandler::getBagEquipMainList(equip), "\n")));
    setText("lbDescription", g_ItemTable.getOrEmpty(equip.TemplateId).description.text);
}

void qyHeroEquipSlotTips::resetPosition() {
    Node& layer = part("layer");
    arrange(layer);
    const Vec2 point = root().toLocal(finger());
    const float height = layer.contentSize().height;
    const float bottom =
        std::min(point.y < height ? kLowest : point.y - height, root().contentSize().height - height);
    layer.setPosition(point.x + kBesideFinger, bottom);
}
