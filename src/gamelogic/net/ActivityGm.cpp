/*
 * Keeps the record ActivityGm in step with three answers: the first replaces it whole, the other
 * two just the member LimitTimeHero, after which windows are told.
 */
#include "gamecore/GameData.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/gainedHeroes.h"

namespace {

using enum MSG_ID;

void takeTimeHeroDraw(const Answer& answer) {
    // Read before change, so the awards of this draw are in place when the gains are shown.
    g_Self->kGmActivityHandler->TimeHeroAwardList = readDrawnAwards(answer.data["AwardList"]);
    change(answer);
}

/// An answer that doesn't tell of a kind leaves it as it was.
AckStep storeKind(const std::string& kind) {
    // Captures kind by value, since the step runs after storeKind has returned.
    return [kind](const Answer& answer) {
        if (answer.data.has(kind)) g_GameData.store("ActivityGm." + kind, answer.data[kind]);
    };
}

const Acks registered = {
    {WS_ActivityGm_GetData_Ack, {store("ActivityGm", ""), tell(qyGameEvent::Event_GmActivity_Ack)}},
    {WS_ActivityGm_LimitTimeHero_Ack,
     {takeTimeHeroDraw, storeKind("LimitTimeHero"), tell(qyGameEvent::Event_GmTimeHero_Ack)}},
    {WS_ActivityGm_LimitTimeScore_Ack,
     {change, storeKind("LimitTimeHero"), tell(qyGameEvent::Event_GmActivity_Ack)}},
};

}  // namespace
