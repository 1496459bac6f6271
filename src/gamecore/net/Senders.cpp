#include "gamecore/net/qyWsMsgHandler.h"
#include "protocol/Messages.h"

// One sender a request: each hands its arguments on in the order of the catalogue.
#define MESSAGE(name, ...) COMPLETED(name, (__VA_ARGS__), ())
#define COMPLETED(name, arguments, added)                                \
    void qyWsMsgHandler::name##_Req(EACH_ARG_IN(ARG_PLAIN, arguments)) { \
        call(MSG_ID::name##_Req, {EACH_ARG_IN(ARG_ADDRESS, arguments)}); \
    }
#include "protocol/Messages.def"
