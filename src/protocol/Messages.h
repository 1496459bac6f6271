#pragma once
#include <span>
#include <vector>

#include "base/data/Value.h"
#include "base/util/nameHash.h"
#include "protocol/Arguments.h"

// Every message between client and servers is a line in the Messages.h of its feature, as in protocol/tower.
// From that line come its ids, its name, its sender and its place in the catalogue below:
//
//     MSG_ID::WS_Hero_Upgrade_Ack                     which message
//     ask::WS_Hero_Upgrade_Req(heroTid, item, count)  sends it: the client's alone
//     request::WS_Hero_Upgrade(heroTid, item, count)  the same request, not sent
//
// MESSAGE(WS_Hero_Upgrade, HeroTid, ItemTid, Count);
//     The request WS_Hero_Upgrade_Req with these fields and its answer WS_Hero_Upgrade_Ack. The sender takes
//     the fields in this order; one left out isn't sent. An argument in lower case stays here: the answer's
//     steps read it.
// QUIET(...)
//     The same, but nobody waits for the answer: it never covers the screen. With an argument in lower case
//     that says yes, the player waits to go somewhere by it.
// COMPLETED(WS_Vip_CreateOrder, (GoodsId), (ChannelId, PayChannel));
//     The second list holds what a `before` step adds from the client's state. An argument named `record` is
//     the whole request, sent as it is.
// SIGNED(...)
//     A battle result: completed likewise, then signed in its field Sign.
// ANSWER, NOTICE, HTTP_REQUEST, HTTP_ANSWER
//     An answer without a request of its own; what the server sends unasked; what travels over HTTP.
//
// Names travel on the wire, or the numbers of "messageIds" in config/client.json.
#define MESSAGE(name, ...) REQUEST(name, (__VA_ARGS__), ())
#define QUIET(name, ...) REQUEST(name, (__VA_ARGS__), (), .isQuiet = true)
#define COMPLETED(name, arguments, added) REQUEST(name, arguments, added)
#define SIGNED(name, arguments, added) REQUEST(name, arguments, added, .isSigned = true)
#define ANSWER(name) SINGLE(name##_Ack)
#define NOTICE(name) SINGLE(name##_Ntf)
#define HTTP_REQUEST(name) SINGLE(name##_Req)
#define HTTP_ANSWER(name) SINGLE(name##_Ack)

// What those lines are to everybody; to the catalogue and the senders they are something else.
#define REQUEST(name, arguments, added, ...)                  \
    SINGLE(name##_Req)                                        \
    SINGLE(name##_Ack)                                        \
    namespace ask {                                           \
    void name##_Req(EACH_ARG_IN(ARG_OPTIONAL, arguments));    \
    }                                                         \
    namespace request {                                       \
    UnsentRequest name(EACH_ARG_IN(ARG_OPTIONAL, arguments)); \
    }
#define SINGLE(name)                               \
    namespace MSG_ID {                             \
    inline constexpr MessageId name = idOf(#name); \
    }

enum class MessageId : std::uint64_t { None };
constexpr MessageId idOf(std::string_view messageName) { return MessageId{nameHash(messageName)}; }

/// Whether a sender's argument is in lower case: the answer's handler wants it, the server doesn't.
bool staysHere(std::string_view argument);

/// What would be sent. One without an id is none.
struct UnsentRequest {
    MessageId id{};
    /// By their names, also those that stay here.
    Value arguments = {};

    /// What the server would get of it.
    Value fields() const;
};

/// What a request is made of.
struct RequestInfo {
    /// The sender's arguments in order.
    std::vector<std::string_view> arguments;
    /// Fields that a step before sending adds.
    std::vector<std::string_view> added;
    bool isSigned = false;
    bool isQuiet = false;

    /// Whether the server may expect this field.
    bool sends(std::string_view field) const;
};

/// The catalogue, feature by feature.
std::span<const MessageId> allMessages();
/// "WS_Hero_Upgrade_Req"; "" for none.
std::string_view messageName(MessageId id);
/// None for a name that isn't in the catalogue.
MessageId messageId(std::string_view name);
/// The answer to a request; None for anything else.
MessageId answerOf(MessageId request);
const RequestInfo& requestInfo(MessageId request);
