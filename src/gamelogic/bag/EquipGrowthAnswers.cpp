/*
 * Maps the server's answers about growing a piece of equipment to their steps, mostly an effect
 * that celebrates the gain. Two answers look further first: a star is announced only on a certain
 * result, and rerolled holes are celebrated only when their shapes agree.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/net/cheer.h"
#include "protocol/bag/Messages.h"

namespace {

using namespace MSG_ID;

constexpr int kStarGained = 10052;

void tellOfNewStar(const Answer& answer) {
    if (answer.data["Result"].integer() == 1) g_Bubble.bubbleInfo(kStarGained);
}

/// The button locks, so that a player who taps on and on doesn't roll the rare result away.
void cheerHolesOfOneShape(const Answer& answer) {
    // With no player, no such piece or mixed shapes it ends quietly, with neither effect nor lock.
    // The piece is found by the id in the request, not by one in the answer.
    if (!g_Self) return;
    const Value& id = answer.asked["SrcSlot"]["EquipId"];
    const EquipEntry* equip = g_Self->kBagEquipHandler->getItemFromHeroBagByItemId(EquipEntry::idIn(id));
    if (!equip || !qyBagEquipHandler::isEquipGemShapeSame(*equip)) return;
    showEffectUIPlayWnd(EChengGongFX::Wukong);
    lockEquipXilian(equip->id());
}

const Acks registered = {
    {WS_Equip_Upgrade_Ack, {change, cheer(EChengGongFX::Shengji)}},
    {WS_Equip_Cuilian_Ack, {cheerBeforeGains(EChengGongFX::Cuilian)}},
    {WS_Equip_UpStar_Ack, {change, tellOfNewStar}},
    {WS_Equip_QualityUpgrade_Ack, {change, cheer(EChengGongFX::Qianghua)}},
    {WS_Equip_OpenHole_Ack, {change, cheer(EChengGongFX::JieYin)}},
    {WS_Equip_RefreshHole_Ack, {change, cheerHolesOfOneShape}},
    {WS_Equip_GemSet_Ack, {change, cheer(EChengGongFX::Fuling)}},
    {WS_Equip_GemRemove_Ack, {change}},
};

// A failed request still redraws the detail window, so the page doesn't stay as the attempt left
// it.
const Failures failures = {{WS_Equip_Cuilian_Ack, [] { redrawEquipDetail(); }}};

}  // namespace
