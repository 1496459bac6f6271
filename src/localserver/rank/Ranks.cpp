#include "localserver/Services.h"

namespace {

Reply nobodyToRank(const Request&) { return Value::record({{"RankList", Value::list()}}); }

const RegisterServices services{
    {MSG_ID::WS_Rank_Arena_Req, nobodyToRank},
};

}  // namespace
