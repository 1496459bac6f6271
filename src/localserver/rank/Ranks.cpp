#include "localserver/Services.h"
#include "localserver/hero/SoulHalls.h"
#include "tables/rank/RankEnums.h"

namespace {

Reply nobodyToRank(const Request&) { return Value::record({{"RankList", Value::list()}}); }

Reply commonRank(const Request& request) {
    const auto type = static_cast<ERankType>(request.body["RankType"].integer());
    return type == ERankType::HeroSoul ? soulRanking(request.role) : nobodyToRank(request);
}

const RegisterServices services{
    {MSG_ID::WS_Rank_Comm_Req, commonRank},
    {MSG_ID::WS_Rank_GetData_Req, commonRank},
};

}  // namespace
