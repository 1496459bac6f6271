#include "localserver/Services.h"

namespace {

/// Nobody else comments here.
Reply comments(const Request&) { return Value::record({{"BarrageList", Value::list()}}); }

const RegisterServices services{
    {MSG_ID::WS_Barrage_Pull_Req, comments},
    {MSG_ID::WS_Barrage_Send_Req, acknowledge},
};

}  // namespace
