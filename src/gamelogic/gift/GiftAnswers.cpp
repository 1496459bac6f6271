/*
 * Ties the server's answers about gifts to the steps that update the player's data. Claims mostly
 * share claimed, which puts the steps in order: store the new records, take the gain, then send
 * Event_Activity_Ack, so that whoever redraws on the event finds the new state.
 */
#include "base/data/entryWith.h"
#include "base/event/qyGameEvent.h"
#include "gamecore/player/told.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/net/gainedHeroes.h"
#include "protocol/records/PaidGifts.h"
#include "protocol/records/VipInfo.h"
#include "protocol/welfare/Messages.h"

// What the player has bought, and claims in the gift window.
namespace {

using namespace MSG_ID;

std::vector<AckStep> claimed(AckStep take, std::initializer_list<AckStep> stored) {
    std::vector<AckStep> steps = stored;
    steps.push_back(std::move(take));
    steps.push_back(tell(qyGameEvent::Event_Activity_Ack));
    return steps;
}

// The awards come from the stored pack whose GoodsId was sent with the request. A pack that isn't
// found gives no awards.
std::vector<Award> ofPack(const Answer& answer) {
    const auto packs = told(&VipInfo::NovicePack);
    const auto* claimed = entryWith(packs, &NovicePack::GoodsId, answer.asked["GoodsId"].integer());
    return claimed ? claimed->AwardList : std::vector<Award>();
}

// One step for both peak answers, since the cards and their joint state sit in the same record. It
// has to stand above registered, which copies it during initialisation.
const AckStep peakCards = store("VipInfo.PeakCard", "PeakCard");

// The first-card answer doesn't use claimed, as it stores its data with storeGiven and sends
// Event_Update_Diamond. The two answers that merely fetch a record gain the player nothing, so
// they have no change step.
const Acks registered = {
    {WS_ActivityAct_VipCardAward_Ack, claimed(change, {store("VipInfo.MonthCard", "MonthCard"),
                                                       store("VipInfo.SuperMonthCard", "SuperMonthCard")})},
    {WS_ActivityAct_TwoCardAward_Ack, claimed(change, {store("VipInfo.TwoCard", "TwoCard")})},
    {WS_ActivityAct_PeakCardAward_Ack, claimed(change, {peakCards})},
    {WS_ActivityAct_PeakTwoCardAward_Ack, claimed(change, {peakCards})},
    {WS_Vip_FirstCardAward_Ack, {change, storeGiven({"VipInfo"}), tell(qyGameEvent::Event_Update_Diamond)}},
    {WS_ActivityAct_NovicePack_Ack, claimed(changeWith(ofPack), {store("VipInfo.NovicePack", "NovicePack")})},
    {WS_ActivityAct_DailyDirectDaily_Ack, claimed(change, {store("VipInfo.DailyDirect", "DailyDirect")})},
    {WS_ActivityAct_GetCreateDayAward_Ack,
     {store("ActivityAct.CreateDayAward", ""), tell(qyGameEvent::Event_Activity_Ack)}},
    {WS_ActivityAct_CreateDayAward_Ack,
     claimed(change, {store("ActivityAct.CreateDayAward", "CreateDayAward")})},
    {WS_ActivityAct_GetSigniaCard_Ack,
     {store("ActivityAct.SigniaCard", ""), tell(qyGameEvent::Event_Activity_Ack)}},
    {WS_ActivityAct_SigniaCard_Ack, claimed(change, {store("ActivityAct.SigniaCard", "SigniaCard")})},
};

}  // namespace
