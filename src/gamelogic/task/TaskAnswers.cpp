#include "gamecore/GameData.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/task/qyDailyHandler.h"
#include "gamecore/player/task/qyTaskHandler.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "gamelogic/scene/qyMainScene.h"
#include "tables/common/Award.h"

namespace {

void takeDailyTasks(const Answer& answer) {
    if (g_Self) g_Self->kDailyHandler->updateDailyTask(answer.data["DailyTask"]);
}

void takeMainTasks(const Answer& answer) {
    if (g_Self) g_Self->kTaskHandler->updateMainTask(answer.data["MainTask"]);
}

/// After a new level it has begun anew.
void showExperience(const Answer& answer) {
    const Value gained = answer.data["BaseInfo"]["Exp"].number() - g_GameData.BaseInfo.Exp;
    if (gained.number() > 0)
        g_Self->kDataChange->showWithNext({ECommonAwardType::RoleExp, 0, gained.integer()});
}

void celebrateLevel(const Answer&) {
    if (g_MainScene) g_MainScene->checkShowLevelUpWnd();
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
