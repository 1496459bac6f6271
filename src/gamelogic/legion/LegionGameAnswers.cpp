/*
 * Handles the answers of the legion's shared activities by chains of small steps, run in the order
 * in which they are listed. A typical chain takes over the changed possessions, replaces one part
 * of the legion's detail and then sends an event to the windows. Steps that compare old with new
 * must stand before the step that overwrites the old. If one of the listed requests fails, the
 * player's own legion info, and the legion's data if there is a legion, are asked for again.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/legion/Messages.h"
#include "tables/common/EChengGongFX.h"
#include "tables/hero/qyHeroTable.h"

// What a legion does together: the lucky cat, training, parties, blessings and red packets.
namespace {

using namespace qyGameEvent;

/// Replaces the part of the legion's detail that the answer tells of.
AckStep take(void (qyLegionHandler::*update)(const Value&), std::string field) {
    // The lambda copies the method pointer and the field name, because the step lives on in the
    // tables long after this call has returned. The handler is looked up through g_Self at each
    // answer instead of being kept.
    return [=](const Answer& answer) { ((*g_Self->kLegionHandler).*update)(answer.data[field]); };
}

const AckStep takeRolling = take(&qyLegionHandler::updateLegionRolling, "Rolling");
const AckStep takeTrain = take(&qyLegionHandler::updateLegionTrain, "Train");
const AckStep takeDinner = take(&qyLegionHandler::updateLegionDinner, "LegionDinner");
const AckStep takeBless = take(&qyLegionHandler::updateLegionBless, "LegionBless");
const AckStep takePackets = take(&qyLegionHandler::updateLegionHongbao, "LegionHongbao");

/// Where nothing is left to take, the answer only tells who has taken what.
void tellIfTooLate(const Answer& answer) {
    // Has to run before updateLegionHongbaoDetail, since it compares the packet as known so far
    // with the packet as told now. Example: the stored packet is still offered, and the answer
    // says State 0 and LeftCount 0, so the bubble appears. A packet that isn't in the stored list
    // gives no bubble.
    constexpr int kOthersWereQuicker = 26367;
    const auto told = readAs<LegionDetail::RedPacket>(answer.data["HongbaoDetail"]);
    const auto& packets = g_Self->kLegionHandler->detail().LegionHongbao;
    const auto known = std::ranges::find(packets, told.UUID, &LegionDetail::RedPacket::UUID);
    if (known != packets.end() && known->isOffered() && told.State == 0 && told.LeftCount == 0)
        g_Bubble.bubbleInfo(kOthersWereQuicker);
}

/// The player may have opened another packet meanwhile.
void takeTakers(const Answer& answer) {
    // The UUID is the one sent with the request. If it differs from openedHongbao, the list
    // belongs to another packet and is dropped.
    qyLegionHandler& legion = *g_Self->kLegionHandler;
    if (answer.asked["UUID"] == legion.openedHongbao)
        legion.updateLegionHongbaoLogList(answer.data["LogList"]);
}

void celebrateTraining(const Answer&) {
    if (g_MainScene) showEffectUIPlayWnd(EChengGongFX::Xunlian);
}

/// Skill points are no possession but a part of the hero, who is still as before.
void tellTrainedPoints(const Answer& answer) {
    // Has to run before change, which would overwrite the old hero. Example: 12 points in HeroList
    // and 15 in the answer make a gain of 3, and that is what the bubble shows. A hero not yet in
    // the list counts as 0 gained, and neither zero nor a loss is mentioned.
    constexpr int kGained = 26351;
    for (const auto& trained : readAs<std::vector<HeroEntry>>(answer.data["DataChange"]["Hero"]["Update"])) {
        const HeroEntry* before = g_GameData.HeroList.find(trained.id());
        const int gained = before ? trained.HeroSubInfo.SkillPoint - before->HeroSubInfo.SkillPoint : 0;
        if (gained > 0) g_Bubble.bubbleInfo(kGained, g_HeroTable.getOrEmpty(trained.id()).name.text, gained);
    }
}

// showDinner is read from the request, not from the answer: whoever asks decides whether the party
// window opens or the data is only refreshed.
void openPartyWhenAsked(const Answer& answer) {
    if (g_MainScene && answer.asked["showDinner"].truth()) showLegionParty();
}

// The log type is a template argument so that each instance is a plain function taking only the
// answer, as the table of steps needs.
template <ELegionPartLogType type>
void openLog(const Answer& answer) {
    if (g_MainScene) showLegionLog(answer.data["LogList"], type);
}

/// The legion may have changed, or all was done and only the answer is lost.
void askAgain() {
    // A failure can arrive when there is no player object, hence the first check. The legion's
    // data is only asked for by a member; the player's own info is asked for in either case, as it
    // tells whether there still is a legion.
    if (!g_Self) return;
    askUnnoticed(MSG_ID::WS_Legion_GetSelfInfo_Req);
    if (g_Self->kLegionHandler->isInLegion()) askUnnoticed(MSG_ID::WS_Legion_GetData_Req);
}

// TrainComplete and GainHongbao show why order matters: tellTrainedPoints precedes change, and
// tellIfTooLate precedes the update of the packet.
const Acks registered = {
    {MSG_ID::WS_LegionGame_RollingOpen_Ack, {change, takeRolling, tell(Event_LegionRollingOpenAck)}},
    {MSG_ID::WS_LegionGame_RollingContinue_Ack, {change, takeRolling, tell(Event_LegionRollingOpenAck)}},
    {MSG_ID::WS_LegionGame_RollingGain_Ack, {change, takeRolling, tell(Event_LegionLuckCatEnd)}},

    {MSG_ID::WS_LegionGame_TrainStart_Ack,
     {change, takeTrain, hide(showLegionHeroTrainSelect), tellAnyway(Event_LegionTrainStart_Ack)}},
    {MSG_ID::WS_LegionGame_TrainComplete_Ack,
     {tellTrainedPoints, change, takeTrain, celebrateTraining, tell(Event_LegionTrainComplete_Ack)}},

    {MSG_ID::WS_LegionGame_DinnerOpen_Ack, {change, takeDinner, tell(Event_LegionGetDinner_Ack)}},
    {MSG_ID::WS_LegionGame_DinnerGain_Ack, {change, takeDinner, tell(Event_LegionGetDinner_Ack)}},
    {MSG_ID::WS_LegionGame_GetDinner_Ack, {takeDinner, tell(Event_LegionGetDinner_Ack), openPartyWhenAsked}},
    {MSG_ID::WS_LegionGame_GetDinnerLog_Ack, {openLog<ELegionPartLogType::Party>}},

    {MSG_ID::WS_LegionGame_BuyBless_Ack, {change, takeBless, tell(Event_LegionBless_Ack)}},
    {MSG_ID::WS_LegionGame_GetBless_Ack, {takeBless, tell(Event_LegionBless_Ack)}},
    {MSG_ID::WS_LegionGame_GetBlessLog_Ack, {openLog<ELegionPartLogType::Bless>}},

    {MSG_ID::WS_LegionGame_SendHongbao_Ack,
     {change, storeGiven({"LegionInfo"}), takePackets, tell(Event_LegionHongbao_Ack)}},
    {MSG_ID::WS_LegionGame_GainHongbao_Ack,
     {change, storeGiven({"LegionInfo"}), tellIfTooLate,
      take(&qyLegionHandler::updateLegionHongbaoDetail, "HongbaoDetail"), takeTakers,
      tell(Event_LegionHongbao_Ack)}},
    {MSG_ID::WS_LegionGame_GetHongbao_Ack, {takePackets, tell(Event_LegionHongbao_Ack)}},
};

// Donation, tech recommendation and boss award are listed here too, although their successful
// answers are handled in other files. Answers above that have no change step, such as GetDinner
// and GetBless, have no entry.
const Failures failures = {
    {MSG_ID::WS_LegionGame_RollingOpen_Ack, askAgain},
    {MSG_ID::WS_LegionGame_RollingContinue_Ack, askAgain},
    {MSG_ID::WS_LegionGame_RollingGain_Ack, askAgain},
    {MSG_ID::WS_LegionGame_TrainStart_Ack, askAgain},
    {MSG_ID::WS_LegionGame_TrainComplete_Ack, askAgain},
    {MSG_ID::WS_LegionGame_DinnerOpen_Ack, askAgain},
    {MSG_ID::WS_LegionGame_DinnerGain_Ack, askAgain},
    {MSG_ID::WS_LegionGame_BuyBless_Ack, askAgain},
    {MSG_ID::WS_LegionGame_SendHongbao_Ack, askAgain},
    {MSG_ID::WS_LegionGame_GainHongbao_Ack, askAgain},
    {MSG_ID::WS_Legion_Donate_Ack, askAgain},
    {MSG_ID::WS_Legion_RecommendTech_Ack, askAgain},
    {MSG_ID::WS_LegionBoss_GetAward_Ack, askAgain},
};

}  // namespace
