#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/gainedHeroes.h"

namespace {

using enum MSG_ID;

void takeTimeHeroDraw(const Answer& answer) {
    if (answer.data["AwardList"].isList())
        g_Self->kGmActivityHandler->TimeHeroAwardList = readDrawnAwards(answer.data["AwardList"]);
    change(answer);
}

/// Members of the operators' activities are replaced one by one.
AckStep storeKind(const std::string& kind) { return store("ActivityGm." + kind, kind); }

const Acks registered = {
    {WS_ActivityGm_GetData_Ack, {store("ActivityGm", ""), tell(qyGameEvent::Event_GmActivity_Ack)}},
    {WS_ActivityGm_LimitTimeHero_Ack,
     {takeTimeHeroDraw, storeKind("LimitTimeHero"), tell(qyGameEvent::Event_GmTimeHero_Ack)}},
    {WS_ActivityGm_LimitTimeScore_Ack,
     {change, storeKind("LimitTimeHero"), tell(qyGameEvent::Event_GmActivity_Ack)}},
};

}  // namespace
