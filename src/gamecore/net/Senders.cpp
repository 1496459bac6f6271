/*
 * Defines, for each request in the catalogue, one function that builds it as a value and one that
 * sends it, by including the catalogue with a REQUEST of its own.
 */
#include "gamecore/net/qyWsMsgHandler.h"
#include "protocol/Messages.h"

namespace {

/// The arguments are in the order of the catalogue. One that is left out isn't there.
UnsentRequest made(MessageId id, std::initializer_list<const Value*> arguments) {
    UnsentRequest request{id};
    auto name = requestInfo(id).arguments.begin();
    for (const Value* argument : arguments) {
        if (!argument->isNothing()) request.arguments.set(*name, *argument);
        // Moves on past an omitted argument, too, so that later ones keep their names: if the
        // second of three is nothing, the first and the third are still set under their own.
        ++name;
    }
    return request;
}

}  // namespace

// Each request as a value, and its sender.
#undef REQUEST
// The sender uses g_WsMsgHandler unchecked, so that must exist before the first call.
#define REQUEST(name, arguments, added, ...)                                    \
    namespace request {                                                         \
    UnsentRequest name(EACH_ARG_IN(ARG_PLAIN, arguments)) {                     \
        return made(idOf(#name "_Req"), {EACH_ARG_IN(ARG_ADDRESS, arguments)}); \
    }                                                                           \
    }                                                                           \
    namespace ask {                                                             \
    void name##_Req(EACH_ARG_IN(ARG_PLAIN, arguments)) {                        \
        g_WsMsgHandler->ask(request::name(EACH_ARG_IN(ARG_ITSELF, arguments))); \
    }                                                                           \
    }
#undef SINGLE
// Entries of this kind yield no code here.
#define SINGLE(name)

#include "protocol/AllMessages.h"
