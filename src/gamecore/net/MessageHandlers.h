#pragma once
#include <functional>
#include <unordered_map>

#include "base/data/Value.h"
#include "protocol/Messages.h"

/// What the layers above plug into the channel to the game server.
struct MessageHandlers {
    using Handle = std::function<void(const Value& msg)>;
    /// Completes a request from the client's state; `call` holds what its sender was called with. False:
    /// don't send.
    using Prepare = std::function<bool(Value& request, const Value& call)>;

    std::unordered_map<MessageId, Handle> answers;
    std::unordered_map<MessageId, Prepare> before;
    /// Whether a request may go out at once: what costs something waits for the player's yes.
    std::function<bool(const UnsentRequest& request)> mayGo;
    /// By answer: takes back what was done in hope of it, when it is refused or never comes.
    std::unordered_map<MessageId, std::function<void()>> failed;
    /// Hears of answers that never came: only the next game login shows what the server did.
    std::function<void(MessageId answer)> lost;
    /// Gets the error answers of all requests.
    Handle error;
    /// Whether a request waits its turn: it doesn't go out while the other one is unanswered, such as a
    /// second battle.
    std::function<bool(MessageId request, MessageId underWay)> waitsFor;
    /// Where the player is, for `askedFrom` of the answer.
    std::function<Value()> place;
    /// The signature of a complete battle result.
    std::function<std::string(const Value& request)> sign;
    /// Whether the player is in the game world, where the connection must last.
    std::function<bool()> isPlaying;
    /// Tells the player that there is no connection.
    std::function<void()> reconnectWindow;
    /// Tells the player that what they waited for has come to nothing.
    std::function<void()> unanswered;
};
