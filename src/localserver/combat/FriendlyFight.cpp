#include "localserver/combat/SignedBattle.h"

// A challenge between friends, in chat or in a ranking: nothing is won or lost.
namespace {

Reply start(const Request& request) {
    const GameData* other = findGame(request.players, request.body["PlayerId"].whole());
    if (!other) return EErrorCode::IllegalRequest;
    return startBattle(request, battleAgainst(request.role, *other), MSG_ID::WS_Common_FightResult_Req,
                       Value::record({{"PlayerId", other->BaseInfo.PlayerId}}));
}

Reply finish(const Request& request) {
    if (!endBattle(request)) return EErrorCode::WrongBattleResult;
    return Value::record({{"Result", request.body["Result"]}, {"AwardList", Value::list()}});
}

const RegisterServices services{
    {MSG_ID::WS_Common_FightStart_Req, start},
    {MSG_ID::WS_Common_FightResult_Req, finish},
};

}  // namespace
