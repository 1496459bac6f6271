/*
 * Handles decomposing, gem composing, resets and transfers in the bag. Before two of the requests
 * go out, the player's selection is rewritten into the lists that the server takes. The answers
 * are then mapped to effects and to events that tell of the success, except for the reset preview,
 * which passes its awards to a window.
 */
#include "gamecore/player/bag/Events.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/net/cheer.h"
#include "platform/Log.h"
#include "protocol/bag/Messages.h"
#include "tables/common/Award.h"

namespace {

using namespace MSG_ID;
using namespace qyGameEvent;
using EChengGongFX::Chuangong, EChengGongFX::Ronglian;

// Splits a mixed selection in two: a piece adds just its id to EquipList, while a fragment adds a
// pair to FragList, so template 7 with count 3 becomes [7, 3].
bool listEquipment(Value& request, const Value& call) {
    Value pieces = Value::list(), fragments = Value::list();
    for (const Value& entry : call["selection"].items()) {
        if (entry["isFrag"].truth())
            fragments.push(Value::list({entry["equip"]["TemplateId"], entry["count"]}));
        else
            pieces.push(entry["equip"]["EquipId"]);
    }
    // Both lists are set even when one is empty, so the request has the same fields for any
    // selection.
    request.set("EquipList", pieces);
    request.set("FragList", fragments);
    return true;
}

bool listHeroFragments(Value& request, const Value& call) {
    Value fragments = Value::list();
    for (const Value& entry : call["selection"].items())
        fragments.push(Value::list({entry["heroDesc"]["heroTemplateId"], entry["count"]}));
    request.set("FragList", fragments);
    return true;
}

void previewReset(const Answer& answer) {
    // Leaves before readAwards() when the answer carries no list, so the window isn't given
    // returns that were never sent.
    if (!answer.data["AwardList"].isList()) return platform::logDebug("warning: invalid awardList");
    showResetReturns(readAwards(answer.data["AwardList"]));
}

const BeforeSending prepared = {
    {WS_Equip_Decompose_Req, listEquipment},
    {WS_HeroFrag_Decompose_Req, listHeroFragments},
};

// The reset preview has no change step, unlike the confirmed reset, since nothing has been given
// or taken yet.
const Acks registered = {
    {WS_Bag_GemCompose_Ack, {cheerBeforeGains(Ronglian), tellAnyway(Event_GemsDecomposeSuccess)}},
    {WS_Bag_FastGemCompose_Ack, {cheerBeforeGains(Ronglian), tellAnyway(Event_GemsDecomposeSuccess)}},
    {WS_Equip_Decompose_Ack, {cheerBeforeGains(Ronglian), tellAnyway(Event_EquipDecomposeSuccess)}},
    {WS_Equip_ConfirmResolve_Ack, {change}},
    {WS_HeroFrag_Decompose_Ack, {cheerBeforeGains(Ronglian), tellAnyway(Event_HeroDecomposeSuccess)}},
    {WS_Hero_CalcReset_Ack, {previewReset}},
    {WS_Hero_ConfirmReset_Ack, {change, tellAnyway(Event_HeroResetSuccess)}},
    {WS_Hero_Chuangong_Ack, {change, cheer(Chuangong), tellAnyway(Event_HeroChuangongSuccess)}},
    {WS_Equip_Chuangong_Ack, {change, cheer(Chuangong), tellAnyway(Event_EquipChuangongSuccess)}},
};

}  // namespace
