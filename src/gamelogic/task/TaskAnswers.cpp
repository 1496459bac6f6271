/*
 * Lists, for each answer about tasks, the steps that take it in: the first stores the new data,
 * and the others follow from it. A failed claim of a daily or main task asks for the whole list
 * again. The failure of a GetData request has no entry there, so asking anew can't go round in
 * circles.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/task/Events.h"
#include "gamecore/player/task/qyDailyHandler.h"
#include "gamecore/player/task/qyTaskHandler.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "gamelogic/net/gainedExperience.h"
#include "protocol/records/Tasks.h"
#include "protocol/task/Messages.h"

namespace {

void takeDailyTasks(const Answer& answer) {
    // g_Self lives only from qyMainState's onEnter to its onExit; an answer that comes outside
    // that time is dropped.
    if (g_Self) g_Self->kDailyHandler->updateDailyTask(answer.data[DailyTask::kToldAs]);
}

void takeMainTasks(const Answer& answer) {
    if (g_Self) g_Self->kTaskHandler->updateMainTask(answer.data[MainTask::kToldAs]);
}

const Acks registered = {
    {MSG_ID::WS_DailyTask_GetData_Ack, {takeDailyTasks}},
    {MSG_ID::WS_DailyTask_Complete_Ack,
     {takeDailyTasks, showExperience, takeBaseInfo, change, celebrateLevel}},
    {MSG_ID::WS_DailyTask_Award_Ack, {takeDailyTasks, change}},
    {MSG_ID::WS_DailyTask_WeekAward_Ack, {takeDailyTasks, change}},
    {MSG_ID::WS_MainTask_GetData_Ack, {takeMainTasks}},
    {MSG_ID::WS_MainTask_Award_Ack, {takeMainTasks, change}},
    {MSG_ID::WS_TargetTask_Award_Ack,
     {storeGiven({"TargetTask"}), change, tellAnyway(qyGameEvent::Event_TargetTask_Award)}},
};

/// The day may be another by now.
const Failures failures = {
    {MSG_ID::WS_DailyTask_Complete_Ack, askAnew<MSG_ID::WS_DailyTask_GetData_Req>},
    {MSG_ID::WS_DailyTask_Award_Ack, askAnew<MSG_ID::WS_DailyTask_GetData_Req>},
    {MSG_ID::WS_DailyTask_WeekAward_Ack, askAnew<MSG_ID::WS_DailyTask_GetData_Req>},
    {MSG_ID::WS_MainTask_Award_Ack, askAnew<MSG_ID::WS_MainTask_GetData_Req>},
};

}  // namespace
