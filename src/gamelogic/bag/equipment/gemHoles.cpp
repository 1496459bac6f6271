/*
 * Draws gem holes and sends the requests to open or reroll them. Both requests first compare the
 * cost with the material held, and a shortage ends in a bubble instead of a request.
 */
#include "gamelogic/bag/equipment/gemHoles.h"

#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/bag/Messages.h"
#include "tables/common/qyIconHelper.h"

namespace {

// Holding exactly the cost is enough: 5 held pays for 5, while 4 brings the bubble and false.
bool canPayOrTell(int cost) {
    constexpr int kLacksHoleMaterial = 10179;
    const bool canPay = heldHoleMaterial() >= cost;
    if (!canPay) g_Bubble.bubbleInfo(kLacksHoleMaterial);
    return canPay;
}

}  // namespace

std::string holeFrame(EGemShape shape) {
    // The 0 is part of the fixed text, not padding: shape 3 gives gemstone_frame03.png, but a
    // value of 10 would give gemstone_frame010.png.
    return fmt::format("image/icon/gemstone/gemstone_frame0{}.png", static_cast<int>(shape));
}

void showHole(Parts& cell, const EquipEntry::Hole& hole) {
    cell.setPicture("spFrame", holeFrame(hole.GemShape));
    // Template id 0 marks a hole without a gem, which gets the plus picture in place of an item
    // icon.
    cell.setPicture("spIcon", hole.TemplateId != 0 ? qyIconHelper::getItemIconPath(hole.TemplateId)
                                                   : "image/decompose/decompose_plus4.png");
    cell.part<Sprite>("spIcon").setMask(hole.TemplateId != 0 ? "image/icon/round_mask.png" : "");
}

// Needs a player, as g_Self is used without a test.
int heldHoleMaterial() { return g_Self->kBagItemHandler->getItemCount(EMaterialType::GemOpenHole); }

Value lostByReroll(const EquipEntry& equip) {
    return Value::record({{"pairs", qyBagEquipHandler::isAddition(equip.GemList)}});
}

// True means that the request went out, not that the hole is open; the outcome comes with the
// answer.
bool openHole(const EquipEntry& equip, int heroTemplateId, int cost) {
    if (!canPayOrTell(cost)) return false;
    ask::WS_Equip_OpenHole_Req(slotOf(equip, heroTemplateId));
    return true;
}

bool rerollHoles(const EquipEntry& equip, int heroTemplateId) {
    // The price is a constant here, whereas openHole() takes it from its caller.
    if (!canPayOrTell(kHoleRerollCost)) return false;
    ask::WS_Equip_RefreshHole_Req(slotOf(equip, heroTemplateId));
    return true;
}
