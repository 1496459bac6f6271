#include "gamecore/GameData.h"
#include "gamecore/player/combat/Events.h"
#include "gamelogic/net/Acks.h"
#include "protocol/combat/Messages.h"

// The comments that fly over a battle.
namespace {

/// The answer doesn't repeat the comment that the battle screen is to show as the player's own.
bool keepComment(Value& request, const Value&) {
    g_GameData.store("lastBarrage", request);
    return true;
}

const BeforeSending prepared = {{MSG_ID::WS_Barrage_Send_Req, keepComment}};

const Acks registered = {
    {MSG_ID::WS_Barrage_Send_Ack, {tell(qyGameEvent::Event_Barrage_Send_Ack)}},
    {MSG_ID::WS_Barrage_Pull_Ack, {storeEach({"BarrageList"}), tell(qyGameEvent::Event_Barrage_Pull_Ack)}},
};

}  // namespace
