#include "gamecore/net/qyWsMsgHandler.h"
#include "protocol/Messages.h"

// One sender a request: each hands its arguments on in the order of the catalogue.
#undef REQUEST
#define REQUEST(name, arguments, added, ...)                                             \
    void name##_Req(EACH_ARG_IN(ARG_PLAIN, arguments)) {                                 \
        g_WsMsgHandler->call(idOf(#name "_Req"), {EACH_ARG_IN(ARG_ADDRESS, arguments)}); \
    }
#undef SINGLE
#define SINGLE(name)

namespace ask {
#include "protocol/AllMessages.h"
}
