#include "gamecore/player/newcomer/qyActivityNewerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/gainedHeroes.h"

namespace {

template <NewerEvent qyActivityNewerHandler::* event>
void revealHero(const Answer& answer) {
    changeAndReveal(answer, ((*g_Self->kActivityNewerHandler).*event).lastTemplateId);
}
template <NewerEvent qyActivityNewerHandler::* event>
void forgetHero() {
    if (g_Self) ((*g_Self->kActivityNewerHandler).*event).lastTemplateId = 0;
}

const AckStep revealFirst = revealHero<&qyActivityNewerHandler::first>;
const AckStep revealNext = revealHero<&qyActivityNewerHandler::next>;
const AckStep keepFirst = store("ActivityNewer", "ActivityNewer");
const AckStep keepNext = store("ActivityNewerNext", "ActivityNewerNext");
const AckStep tellOfFirst = tell(qyGameEvent::Event_ActivityNewer_Ack);
const AckStep tellOfNext = tell(qyGameEvent::Event_ActivityNewerNext_Ack);

const Acks registered = {
    {MSG_ID::WS_ActivityNewer_GetData_Ack, {keepFirst, tellOfFirst}},
    {MSG_ID::WS_ActivityNewer_TaskAward_Ack, {revealFirst, keepFirst, tellOfFirst}},
    {MSG_ID::WS_ActivityNewer_Discount_Ack, {change, keepFirst, tellOfFirst}},
    {MSG_ID::WS_ActivityNewer_Score_Ack, {revealFirst, keepFirst, tellOfFirst}},
    {MSG_ID::WS_ActivityNewerNext_GetData_Ack, {keepNext, tellOfNext}},
    {MSG_ID::WS_ActivityNewerNext_TaskAward_Ack, {revealNext, keepNext, tellOfNext}},
    {MSG_ID::WS_ActivityNewerNext_Score_Ack, {revealNext, keepNext, tellOfNext}},
};

const Failures forgotten = {
    {MSG_ID::WS_ActivityNewer_TaskAward_Ack, forgetHero<&qyActivityNewerHandler::first>},
    {MSG_ID::WS_ActivityNewer_Score_Ack, forgetHero<&qyActivityNewerHandler::first>},
    {MSG_ID::WS_ActivityNewerNext_TaskAward_Ack, forgetHero<&qyActivityNewerHandler::next>},
    {MSG_ID::WS_ActivityNewerNext_Score_Ack, forgetHero<&qyActivityNewerHandler::next>},
};

}  // namespace
