/*
 * Takes the server's answers about the tavern into the player's data and then tells the windows by
 * an event. Each message has its list of steps, with the event last, since listeners such as
 * qyBarWnd read the handler's data when it arrives.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tavern/Events.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/net/gainedHeroes.h"
#include "protocol/tavern/Messages.h"
#include "protocol/welfare/Messages.h"

namespace {

using namespace MSG_ID;

void takeDraw(const Answer& answer) {
    // Pool and count come from the request, not from the answer's data.
    g_Self->kPubHandler->noteDraw(readAs<EBarType>(answer.asked["BarType"]), answer.asked["Count"].integer());
    // What changeForShow returns goes along as the second argument; takePools leaves it out.
    g_Self->kPubHandler->updateBarInfoAwardList(answer.data["BarInfo"], changeForShow(answer));
}

void takePools(const Answer& answer) { g_Self->kPubHandler->updateBarInfoAwardList(answer.data["BarInfo"]); }

const Acks registered = {
    {WS_Bar_Draw_Ack, {takeDraw, tell(qyGameEvent::Event_BarDraw_Ack)}},
    {WS_Bar_TargetAward_Ack, {change, takePools, tell(qyGameEvent::Event_BarTarget_Ack)}},
    {WS_Bar_SetCountry_Ack, {change, takePools, tell(qyGameEvent::Event_SetCountry_Ack)}},
    {WS_ActivityAct_ForceAward_Ack,
     {store("ActivityAct.ForceAward", "ForceAward"), change, tell(qyGameEvent::Event_Activity_Bar50_Ack)}},
};

}  // namespace
