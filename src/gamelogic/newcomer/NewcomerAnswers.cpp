/*
 * Registers the steps for answers about the newcomer activity and the one after it, which work
 * alike but keep separate records, events and tables. Awards for tasks and scores are looked up in
 * the tables, so that a hero among them whom the player already has is revealed as well.
 */
#include "gamecore/player/newcomer/Events.h"
#include "gamelogic/net/gainedHeroes.h"
#include "protocol/newcomer/Messages.h"
#include "tables/newcomer/qyNewerTargetAwardTable.h"
#include "tables/newcomer/qyNewerTaskTable.h"

namespace {

/// What a task brings, and what so many points do.
template <const qyNewerTaskTable& tasks>
std::vector<Award> ofTask(const Answer& answer) {
    // The id comes from the request's arguments. One that the table lacks gives an empty list, so
    // no hero is revealed beyond what `change` shows.
    return tasks.getOrEmpty(answer.asked["TaskId"].integer()).awardList;
}
template <const qyNewerTargetAwardTable& targets>
std::vector<Award> ofScore(const Answer& answer) {
    return targets.getOrEmpty(answer.asked["Score"].integer()).award;
}

// These four stand before `registered`, which uses them while being initialised.
const AckStep keepFirst = store("ActivityNewer", "ActivityNewer");
const AckStep keepNext = store("ActivityNewerNext", "ActivityNewerNext");
const AckStep tellOfFirst = tell(qyGameEvent::Event_ActivityNewer_Ack);
const AckStep tellOfNext = tell(qyGameEvent::Event_ActivityNewerNext_Ack);

// The event comes last in each row, so its listeners find the new record stored.
const Acks registered = {
    {MSG_ID::WS_ActivityNewer_GetData_Ack, {keepFirst, tellOfFirst}},
    {MSG_ID::WS_ActivityNewer_TaskAward_Ack, {changeWith(ofTask<g_NewerTaskTable>), keepFirst, tellOfFirst}},
    {MSG_ID::WS_ActivityNewer_Discount_Ack, {change, keepFirst, tellOfFirst}},
    {MSG_ID::WS_ActivityNewer_Score_Ack,
     {changeWith(ofScore<g_NewerTargetAwardTable>), keepFirst, tellOfFirst}},
    {MSG_ID::WS_ActivityNewerNext_GetData_Ack, {keepNext, tellOfNext}},
    {MSG_ID::WS_ActivityNewerNext_TaskAward_Ack,
     {changeWith(ofTask<g_NewerNextTaskTable>), keepNext, tellOfNext}},
    {MSG_ID::WS_ActivityNewerNext_Score_Ack,
     {changeWith(ofScore<g_NewerNextTargetAwardTable>), keepNext, tellOfNext}},
};

}  // namespace
