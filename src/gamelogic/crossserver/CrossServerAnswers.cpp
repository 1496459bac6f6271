/*
 * Keeps the contest's state in step with the server. Some requests pass a check in prepared before
 * they are sent, answers run through the steps in registered, and failures mostly ask for the data
 * again. The end of a DanRace takes the longest path: confirmOnce sets isConfirming, and either
 * announceRace or confirmAgain clears it. If the answer to the confirmation gets lost,
 * announceMissedRace works the result out from the next GetData answer.
 */
#include "base/text/texts.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/crossserver/Events.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/Events.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/crossserver/Messages.h"
#include "tables/rank/qyOfficeTable.h"

// The contest between servers. Its battles stand in ContestFight.cpp.
namespace {

using namespace qyGameEvent;
using Contest = qyCrossServerHandler;

Contest& contest() { return *g_Self->kCrossServerHandler; }

/// Hands a field of the answer, or all of it, to the contest's state.
AckStep take(void (Contest::*update)(const Value&), std::string field = "") {
    // An empty field name stands for the whole answer. The name is moved into the step, which
    // lives on in the tables below long after this call has returned.
    return [update, field = std::move(field)](const Answer& answer) {
        (contest().*update)(field.empty() ? answer.data : answer.data[field]);
    };
}

const AckStep takeSeason = storeEach({"OfficeBaseInfo", "CrossServerBaseInfo"});
const AckStep takeFightsAtHand = take(&Contest::updateSelfBaseInfo, "SelfBaseInfo");

// Decides by the phase which window to open, so updateSelfDetail has to run before it in the list.
// Without a main scene nothing opens.
void enterContest(const Answer&) {
    if (!g_MainScene) return;
    if (contest().detail().SelfBaseInfo.FightType == ECrossServerFightType::LadderRace) {
        ask::WS_CrossServer_GetData_Req();
        showCSLadderWnd();
    } else {
        showCSWarHallWnd();
    }
}

bool confirmOnce(Value&, const Value&) {
    // exchange sets the flag and returns its old value. The first call gets false, remembers the
    // standing and lets the request go; a second one before the answer gets true and stops here,
    // so the remembered standing isn't overwritten either.
    if (std::exchange(contest().isConfirming, true)) return false;
    contest().rememberStanding();
    return true;
}

// Has to happen before sending, because the answer replaces the standing that the result is
// compared with.
bool rememberStanding(Value&, const Value&) {
    contest().rememberStanding();
    return true;
}

/// The hall shows the end of the race when it hears of the new standing.
void announceRace(const Answer& answer) {
    // Opens the way for the next confirmation, which confirmOnce would otherwise refuse.
    contest().isConfirming = false;
    contest().showResult = ECSResult::DanRace;
    // There may be no battle any more, above all when announceMissedRace calls this; then
    // showResult alone carries the news.
    if (g_CombatSystem && g_CombatSystem->combatData)
        g_CombatSystem->combatData->balanceAckData = answer.data;
}

/// Only the standing tells of a race whose end was confirmed by a lost answer.
void announceMissedRace(const Answer& answer) {
    using enum ECrossServerFightType;
    const auto isDecided = [](ECrossServerFightType phase) {
        return phase == DanRaceSuccess || phase == DanRaceFail;
    };
    const Value& told = answer.data["CrossServerSelfDetail"];
    // Compares the stored detail with the one in the answer, so this step must stand ahead of
    // updateCrossServer, which takes in the new data.
    const CrossServerDetail before = contest().detail(), now = readAs<CrossServerDetail>(told);
    const auto phase = before.SelfBaseInfo.FightType;
    // Goes on only if the race was decided before and no longer is. While the new phase is still
    // DanRaceSuccess or DanRaceFail, the end hasn't been confirmed yet.
    if (!told.isRecord() || !isDecided(phase) || isDecided(now.SelfBaseInfo.FightType)) return;
    const int lostScore = before.SelfAchieveInfo.Score - now.SelfAchieveInfo.Score;
    const int office = now.SelfAchieveInfo.OfficeId;
    // Measured against the best office from before, as the new detail may already count this one.
    const bool isBest = office > before.SelfAchieveInfo.HistoryBestOfficeId;
    // Builds a record with the fields of a result. A success scores 0 and a failure at least -1:
    // from 120 down to 112 gives -8, and from 120 to 120 gives -1.
    const Value result =
        Value::record({{"Score", phase == DanRaceFail ? -std::max(lostScore, 1) : 0},
                       {"NewOfficeId", office},
                       {"BestOffice", isBest ? 1 : 0},
                       {"BestAwardList", toValue(g_OfficeTable.getOrEmpty(office).bestAward)}});
    announceRace({answer.msg, result, answer.asked});
}

/// While the line is down, nobody knows whether it was confirmed. A refusal is no news.
void confirmAgain() {
    contest().isConfirming = false;
    // The answer to GetData runs announceMissedRace, which finds out whether the confirmation got
    // through.
    if (!g_WsMsgHandler->isSignedIn()) askAnew<MSG_ID::WS_CrossServer_GetData_Req>();
}

const BeforeSending prepared = {
    {MSG_ID::WS_CrossServer_DanRaceConfirm_Req, confirmOnce},
    {MSG_ID::WS_CrossServer_LadderFightResult_Req, rememberStanding},
};

// The order within each list counts. announceMissedRace needs the old detail and so comes before
// updateCrossServer. For the confirmation, announceRace sets showResult before the new detail is
// taken in, so that whoever hears of the new standing finds the result waiting.
const Acks registered = {
    {MSG_ID::WS_CrossServer_GetData_Ack,
     {announceMissedRace, take(&Contest::updateCrossServer), takeSeason, tell(Event_Office_Ack),
      tell(Event_Update_CrossServerDetail)}},
    {MSG_ID::WS_CrossServer_GetSelfDetail_Ack, {take(&Contest::updateSelfDetail), enterContest}},
    {MSG_ID::WS_CrossServer_GetLadderList_Ack, {take(&Contest::updateCrossServerLadderList)}},
    {MSG_ID::WS_CrossServer_GetRankInfo_Ack, {take(&Contest::updateCrossServerRankInfo)}},
    {MSG_ID::WS_CrossServer_HistoryRankInfo_Ack, {take(&Contest::updateCrossServerHistoryRankInfo)}},
    {MSG_ID::WS_CrossServer_GetLogData_Ack, {open(showCSLogWnd, "LogList")}},

    {MSG_ID::WS_CrossServer_CombatPlayerList_Ack,
     {take(&Contest::updateCrossServerCombatStart), tell(Event_CSCombatStart_Ack)}},
    {MSG_ID::WS_CrossServer_CombatBuy_Ack, {change, toast(texts::HasBought), takeFightsAtHand}},
    {MSG_ID::WS_CrossServer_LadderNumReset_Ack, {change, toast(texts::HasReset), takeFightsAtHand}},
    {MSG_ID::WS_CrossServer_Worship_Ack, {change, storeEach({"CrossServerBaseInfo"})}},
    {MSG_ID::WS_CrossServer_DanRaceConfirm_Ack,
     {announceRace, take(&Contest::updateSelfDetail, "CrossServerSelfDetail"), change, takeSeason,
      tell(Event_Office_Ack)}},
};

// After a failure the numbers at hand may be out of date, so the affected data is asked for anew.
// Only the confirmation has a flag to clear as well.
const Failures failures = {
    {MSG_ID::WS_CrossServer_CombatBuy_Ack, askAnew<MSG_ID::WS_CrossServer_GetData_Req>},
    {MSG_ID::WS_CrossServer_LadderNumReset_Ack, askAnew<MSG_ID::WS_CrossServer_GetData_Req>},
    {MSG_ID::WS_CrossServer_DanRaceConfirm_Ack, confirmAgain},
    {MSG_ID::WS_CrossServer_Worship_Ack,
     askAnew<MSG_ID::WS_CrossServer_GetRankInfo_Req, MSG_ID::WS_CrossServer_GetData_Req>},
};

}  // namespace
