/*
 * Routes the answers of the legion war: a message has a list of steps that store its data in the
 * war handler, open a window where one is wanted and send an event to those already open. Small
 * functions build these steps, so that the table reads as a plain list. Beside it stand what is
 * done before a base info request and what is asked again after a failure.
 */
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/Events.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/world/Openers.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legionwar/LegionWarEnums.h"

// The war between the legions. Its battles are in LegionWarFight.cpp.
namespace {

using namespace MSG_ID;
using namespace qyGameEvent;

qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }

/// Hands a field of the answer, or with "" the whole, to the handler.
AckStep hand(void (qyLegionWarHandler::*take)(const Value&), std::string field) {
    // The member pointer and the name are captured by value, since the step runs long after hand()
    // has returned.
    return [take, field](const Answer& answer) {
        (war().*take)(field.empty() ? answer.data : answer.data[field]);
    };
}

// These three must be defined above the table: constants of one file are set up from top to
// bottom, and the table copies the steps when it is built.
const AckStep takeBaseInfo = hand(&qyLegionWarHandler::updateLegionWarBaseInfo, "LegionWarBaseInfo");
const AckStep takeDetail = hand(&qyLegionWarHandler::updateLegionWarDetail, "LegionWarDetail");
// Same method as in takeDetail, for answers that are the detail themselves instead of holding it
// in a field.
const AckStep takeAsDetail = hand(&qyLegionWarHandler::updateLegionWarDetail, "");

void takeApplications(const Answer& answer) {
    war().forceApplyList = readAs<std::vector<WarApplicants>>(answer.data["ForceApplyList"]);
}
void takePointTips(const Answer& answer) { war().PointTipsInfo = readAs<WarPointTips>(answer.data); }

/// Opens the window of an answer, in place of the screens that lead to the war.
AckStep goTo(void (*openWindow)()) {
    return [openWindow](const Answer&) {
        if (!g_MainScene) return;
        showWorld.hide();
        showLegionSceneWnd.hide();
        openWindow();
    };
}

/// The same where not every sender of the request wants to see it.
AckStep goThereIfAsked(std::string_view flag, AckStep go) {
    // The lambda copies only the view, not the characters, so flag has to be a literal or
    // something that lives as long.
    return [=](const Answer& answer) {
        if (answer.asked[flag].truth()) go(answer);
    };
}

/// The same unless nobody has tapped for it: then an open window only shows the news.
AckStep goThereIfTapped(AckStep go) {
    return [=](const Answer& answer) {
        if (!answer.asked[kUnnoticed].truth()) go(answer);
    };
}

// The steps that store data stand before those that open windows, so a new window reads the fresh
// state. A detail asked for with openForce, for example, first updates base info, detail and map,
// then opens the force window, and only then sends the two events. The heartbeat's answer has no
// steps.
const Acks registered = {
    {WS_LegionWar_Apply_Ack,
     {takeBaseInfo, takeApplications, toast(11530), tell(Event_Update_LegionWarApply)}},
    {WS_LegionWar_GetBaseInfo_Ack,
     {hand(&qyLegionWarHandler::updateLegionWarBaseInfo, ""), tell(Event_Update_LegionWarApply)}},
    {WS_LegionWar_ApplyList_Ack,
     {takeApplications, takeBaseInfo, tell(Event_Update_LegionWarApply),
      goThereIfTapped(goTo([] { showLegionWarJoinWnd(); }))}},
    {WS_LegionWar_ResultInfo_Ack,
     {hand(&qyLegionWarHandler::updateResultInfoData, ""),
      goThereIfTapped(goTo([] { showLegionWarResultWnd(); }))}},

    {WS_LegionWar_MapInfo_Ack,
     {hand(&qyLegionWarHandler::updateLegionWarMapInfo, ""),
      goThereIfAsked("openMap", goTo([] { showLegionWarForceWnd(); })), tell(Event_MapInfo_Ack)}},
    {WS_LegionWar_GetDetail_Ack,
     {takeBaseInfo, takeAsDetail, hand(&qyLegionWarHandler::updateLegionWarMapInfo, "LegionWarMapInfo"),
      goThereIfAsked("openForce", goTo([] { showLegionWarForceWnd(EWarVisit::TakePart); })),
      tell(Event_UpdateNodeInfo), tell(Event_NodeDetail_Ack)}},
    {WS_LegionWar_PointTipsInfo_Ack, {takePointTips, tell(Event_PointTipsInfo_Ack)}},
    {WS_LegionWar_GetPointDetail_Ack,
     {hand(&qyLegionWarHandler::updateLegionWarPointDetail, ""),
      goThereIfAsked("openBattle", [](const Answer&) { showLegionWarBattleFieldWnd(); }),
      tell(Event_BattleField_Ack)}},

    {WS_LegionWar_Move_Ack, {takeAsDetail, tell(Event_NodeDetail_Ack)}},
    {WS_LegionWar_MarkPoint_Ack, {takeAsDetail, tell(Event_NodeDetail_Ack)}},
    {WS_LegionWar_BackCity_Ack, {takeDetail, tell(Event_NodeDetail_Ack)}},
    {WS_LegionWar_CancelBackCity_Ack, {change, takeDetail, tell(Event_NodeDetail_Ack)}},
    {WS_LegionWar_ResGain_Ack, {change, takeDetail, tell(Event_ResGain_Ack)}},
    {WS_LegionWar_AchieveAward_Ack, {change, takeDetail, tell(Event_NodeDetail_Ack)}},
    {WS_LegionWar_FightingHeartBeat_Ack, {}},

    {WS_LegionWar_LegionRank_Ack, {hand(&qyLegionWarHandler::updateLegionRankData, "")}},
    {WS_LegionWar_SelfRank_Ack, {hand(&qyLegionWarHandler::updateSelfRankData, "")}},
    {WS_LegionWar_LogData_Ack, {hand(&qyLegionWarHandler::updateWarLogData, "")}},
};

const BeforeSending prepared = {{WS_LegionWar_GetBaseInfo_Req, [](Value& request, const Value& call) {
                                     // The request carries the caller's mark in test, and the
                                     // handler's own time check gives the function's result.
                                     request.set("test", call["caller"]);
                                     return war().isSafeLegionWarBaseReqTime();
                                 }}};

/// While the line is down, nobody knows whether we have moved. A refusal is no news.
void askWhereWeAre() {
    if (!g_WsMsgHandler->isSignedIn()) askAnew<WS_LegionWar_GetDetail_Req>();
}

// After a failed action the held state may differ from the server's, so it is fetched again.
// Moving and going back to the city do so only while the line is down; the other actions ask in
// any case, and applying asks for both base info and the applicants.
const Failures failures = {
    {WS_LegionWar_Apply_Ack, askAnew<WS_LegionWar_GetBaseInfo_Req, WS_LegionWar_ApplyList_Req>},
    {WS_LegionWar_Move_Ack, askWhereWeAre},
    {WS_LegionWar_BackCity_Ack, askWhereWeAre},
    {WS_LegionWar_CancelBackCity_Ack, askAnew<WS_LegionWar_GetDetail_Req>},
    {WS_LegionWar_MarkPoint_Ack, askAnew<WS_LegionWar_GetDetail_Req>},
    {WS_LegionWar_ResGain_Ack, askAnew<WS_LegionWar_GetDetail_Req>},
    {WS_LegionWar_AchieveAward_Ack, askAnew<WS_LegionWar_GetDetail_Req>},
};

}  // namespace
