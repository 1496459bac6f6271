#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

/// The ids of all messages, in the order of Messages.def. They stay inside a program: protocol/WireIds.h has
/// what travels.
enum class MSG_ID : std::uint16_t {
    None,
#define MESSAGE(name, ...) name##_Req, name##_Ack,
#define ANSWER(name) name##_Ack,
#define NOTICE(name) name##_Ntf,
#define HTTP_REQUEST(name) name##_Req,
#define HTTP_ANSWER(name) name##_Ack,
#include "protocol/Messages.def"
    Count
};

/// Whether a sender's argument is in lower case: the answer's handler wants it, the server doesn't.
bool staysHere(std::string_view argument);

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

/// "WS_Hero_Upgrade_Req"; "" for none.
std::string_view messageName(MSG_ID id);
/// None for a name that isn't in the catalogue.
MSG_ID messageId(std::string_view name);
/// The answer to a request; None for anything else.
MSG_ID answerOf(MSG_ID request);
const RequestInfo& requestInfo(MSG_ID request);
