#pragma once
#include <string>

#include "base/data/Value.h"

enum class MessageId : std::uint64_t;

// Messages of the login server and the area server travel over HTTP as the JSON text
// {"Header": {"MsgID": "AS_AreaList_Req"}, "Msg": {...}}, or with the message's number (protocol/Frame.h).

std::string writeEnvelope(MessageId id, const Value& msg);

/// Servers may save bytes with short keys, at every depth: "shortKeys" of config/client.json. Gives an answer
/// its field names back; one with a Header has them already.
Value mapMsg(const Value& answer);
