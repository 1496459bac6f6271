/*
 * Keeps what the server tells of the legion war and opens the screen that fits. Applications and
 * results open their window at once; map and detail do so if the request's openMap or openForce
 * asked for it, so they also serve as quiet refreshes. These four handlers drop the answer when
 * there is no main scene.
 */
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"

namespace {

constexpr int kGoToOwnPosition = 1;

qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }

/// Those that lead to the war.
void leaveCityScreens() {
    g_MainScene->hideWnd("qyWorld");
    g_MainScene->hideWnd("qyLegionScene");
}

void showApplications(const Answer& answer) {
    if (!g_MainScene) return;
    // Stored before the window opens, so that it finds the new applications.
    war().forceApplyList = answer.data["ForceApplyList"];
    war().updateLegionWarBaseInfo(answer.data["LegionWarBaseInfo"]);
    leaveCityScreens();
    showLegionWarJoinWnd();
}

void showResult(const Answer& answer) {
    if (!g_MainScene) return;
    war().updateResultInfoData(answer.data);
    leaveCityScreens();
    showLegionWarResultWnd();
}

void keepMap(const Answer& answer) {
    if (!g_MainScene) return;
    war().LegionWarMapInfo = answer.data;
    if (g_WsMsgHandler->lastCall(MSG_ID::WS_LegionWar_MapInfo_Req)["openMap"].truth()) {
        leaveCityScreens();
        showLegionWarForceWnd();
    }
}

void keepDetail(const Answer& answer) {
    if (!g_MainScene) return;
    war().updateLegionWarBaseInfo(answer.data["LegionWarBaseInfo"]);
    war().updateLegionWarDetail(answer.data);
    war().LegionWarMapInfo = answer.data["LegionWarMapInfo"];
    if (g_WsMsgHandler->lastCall(MSG_ID::WS_LegionWar_GetDetail_Req)["openForce"].truth()) {
        leaveCityScreens();
        showLegionWarForceWnd(kGoToOwnPosition);
    }
}

// The base info replaces its whole record and needs no main scene. For map and detail the keeping
// step comes before the event, so listeners read the new data.
const Acks registered = {
    {MSG_ID::WS_LegionWar_GetBaseInfo_Ack,
     {store("LegionWarBaseInfo", ""), tell(qyGameEvent::Event_Update_LegionWarApply)}},
    {MSG_ID::WS_LegionWar_ApplyList_Ack, {showApplications}},
    {MSG_ID::WS_LegionWar_ResultInfo_Ack, {showResult}},
    {MSG_ID::WS_LegionWar_MapInfo_Ack, {keepMap, tell(qyGameEvent::Event_MapInfo_Ack)}},
    {MSG_ID::WS_LegionWar_GetDetail_Ack, {keepDetail, tell(qyGameEvent::Event_UpdateNodeInfo)}},
};

}  // namespace
