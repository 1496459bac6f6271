/*
 * Shows the worn piece of a slot in a tip at the finger and runs the actions offered on it.
 * refreshEquip stores the hero's id and the slot, not the piece, and bind looks the piece up again
 * when a button is tapped, so an action works on what is worn at that moment. resetPosition is a
 * separate step that must follow refreshEquip, since it measures the filled layer.
 */
#include "gamelogic/hero/qyHeroEquipSlotTips.h"

#include "engine/Stage.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "platform/Log.h"
#include "protocol/hero/Messages.h"
#include "protocol/records/EquipSlot.h"
#include "tables/bag/qyItemTable.h"

namespace {

constexpr float kBesideFinger = 10, kLowest = 80;

Vec2 finger() { return engine::Stage::instance().touchPosition(); }

// Taking off uses the same request as wearing: it names the piece's present place on the hero and
// gives the bag as the destination.
void takeOff(int heroTemplateId, const EquipEntry& equip) {
    ask::WS_Hero_WearEquip_Req(slotOf(equip, heroTemplateId), toValue(EquipSlot{EEquipSlotType::Bag}));
}

}  // namespace

bool canWorkOn(const EquipEntry& equip) {
    const qyBagEquipHandler& bag = *g_Self->kBagEquipHandler;
    return bag.getEquipCanEnchant(equip) || bag.getEquipCanJueXing(equip) || bag.getEquipCanCuilian(equip);
}

qyHeroEquipSlotTips::qyHeroEquipSlotTips(Node& node, qyBaseWnd& window) : Parts(node), window_(window) {
    for (const char* tag : {"btnChange_Tag", "btnUpgrade_Tag"}) qyUIEffect::runMoveByAction(part(tag), 8);
    onTap("btnAway", [this] { hide(); });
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
    // The action is copied into the handler, which outlives this call. The tip hides first, and if
    // the piece has gone meanwhile the action is skipped and nullptr is passed on, as it is after
    // taking off.
    onTap(button, [this, action] {
        hide();
        const HeroEntry::Worn* worn = g_Self->kHeroHandler->getHeroEquipByPos(heroTemplateId_, slot_);
        window_.giveWayTo(worn ? action(worn->Equip) : nullptr);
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

    showEquipTip(*this, worn->Equip, heroTemplateId);
    // The hero is dereferenced without a test; this rests on the worn piece having just been found
    // under the same id.
    const bool hasBetter = heroes.hasBestEquipCanChange(*heroes.getHeroByTemplateId(heroTemplateId), slot);
    setShown("btnChange_Tag", hasBetter);
    // At most one of the two tags shows, and a better piece in the bag takes precedence over work
    // on this one.
    setShown("btnUpgrade_Tag", !hasBetter && (canWorkOn(worn->Equip) || heroes.equipCanUpgrade(*worn)));
}

void qyHeroEquipSlotTips::resetPosition() {
    Node& layer = part("layer");
    // The layer has to be arranged before its size is read below.
    arrange(layer);
    const Vec2 point = root().toLocal(finger());
    const float room = root().contentSize().height;
    // A layer taller than the room is shrunk: 800 in a room of 640 gets the scale 0.8.
    const float height = std::min(layer.contentSize().height, room);
    layer.setScale(height / layer.contentSize().height);
    // The top is level with the finger if there is space below it: at y 400 a height of 300 starts
    // at 100. At y 200 it starts at kLowest, 80, instead. The last limit keeps the top inside: in
    // a room of 640, a height of 600 starts at 40.
    const float bottom = std::min(point.y < height ? kLowest : point.y - height, room - height);
    layer.setPosition(point.x + kBesideFinger, bottom);
}
