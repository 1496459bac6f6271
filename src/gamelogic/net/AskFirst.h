#pragma once
#include "gamelogic/net/Acks.h"

/// What can't be taken back, or costs much, goes to the server only when the player has agreed, whichever
/// button sends it. They are asked here, by the complete request; an empty question lets it go.
///
///     const AskFirst registered = {
///         {MSG_ID::WS_Hero_ConfirmReset_Req, [](const Value& request) { return formatText(...); }},
///     };
using AskFirst = platform::Registered<std::pair<MSG_ID, std::function<std::string(const Value& request)>>>;

/// After the steps that complete requests. Once, at start-up.
void plugQuestions(MessageHandlers& into);
