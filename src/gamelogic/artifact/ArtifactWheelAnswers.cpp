/*
 * Ties the answers about the artifact wheel to their steps. A spin's answer stores the wheel and
 * is then held back for the window to apply after its animation; refresh and score answers
 * announce the new data at once, and a rank answer opens the ranking.
 */
#include "gamecore/player/artifact/Events.h"
#include "gamecore/player/qyDataChange.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/common/HeldAnswer.h"
#include "gamelogic/net/Acks.h"
#include "protocol/artifact/Messages.h"

namespace {

using namespace MSG_ID;

const AckStep storeWheel = store("ActivityAct.ArtifactWheel", "ArtifactWheel");

const Acks registered = {
    {WS_ActivityAct_ArtifactWheel_Ack,
     {storeWheel, holdBack(qyGameEvent::Event_ArtifactWheel_Ack, GainsShown::Heroes)}},
    {WS_ActivityAct_ArtifactWheelRefresh_Ack,
     {change, storeWheel, tell(qyGameEvent::Event_ArtifactWheelData_Ack)}},
    {WS_ActivityAct_ArtifactWheelScore_Ack,
     {change, storeWheel, tell(qyGameEvent::Event_ArtifactWheelData_Ack)}},
    {WS_ActivityAct_ArtifactWheelRank_Ack, {open(showArtifactWheelRankWnd, "")}},
};

}  // namespace
