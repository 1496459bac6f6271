#include "gamelogic/net/Acks.h"

// What players say.
namespace {

const Acks registered = {
    {MSG_ID::WS_Chat_Ntf, {}},
    {MSG_ID::WS_ChatRecord_Ntf, {}},
};

}  // namespace
