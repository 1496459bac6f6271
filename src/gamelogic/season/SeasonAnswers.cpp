/*
 * Ties each season answer to the steps that handle it. Those that store its data stand before
 * those that tell of it or open a window, so whoever is told finds the new state.
 */
#include "gamecore/player/season/Events.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/season/Openers.h"
#include "protocol/season/Messages.h"

namespace {

/// Whoever asked in order to see the tasks gets their window; whoever wants them anew is told.
void showOrRefreshTasks(const Answer& answer) {
    // The flag comes from the request, not from the answer. Without a main scene the event is told
    // instead, even if the window was asked for.
    if (g_MainScene && answer.asked["openMonthTask"].truth()) return showSeasonTaskWnd(), void();
    tell(qyGameEvent::Event_Season_TaskAck)(answer);
}

const AckStep keepSeason = storeGiven({"SeasonInfo"});
const AckStep keepTasks = store("MonthTask", "MonthTask");

const Acks registered = {
    {MSG_ID::WS_Season_DailyAward_Ack, {change, keepSeason, tellAnyway(qyGameEvent::Event_Update_Season)}},
    {MSG_ID::WS_Season_DailyBigAward_Ack, {change, keepSeason, tellAnyway(qyGameEvent::Event_Update_Season)}},
    {MSG_ID::WS_Season_MonthAward_Ack,
     {change, keepSeason, tellAnyway(qyGameEvent::Event_Season_MonthAward_Ack)}},
    {MSG_ID::WS_MonthTask_GetData_Ack, {keepTasks, showOrRefreshTasks}},
    {MSG_ID::WS_MonthTask_TaskAward_Ack, {keepTasks, change, tell(qyGameEvent::Event_Season_TaskAck)}},
    {MSG_ID::WS_MonthTask_ScoreAward_Ack, {keepTasks, change, tell(qyGameEvent::Event_Season_TaskAck)}},
};

}  // namespace
