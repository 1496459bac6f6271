/*
 * Starts a fight against another player's line-up and closes it when the result comes in, with an
 * empty award list. Both ways of starting share one template, which differs only in the message
 * that has to report the result.
 */
#include "localserver/combat/SignedBattle.h"
#include "localserver/friends/Friendships.h"
#include "protocol/chat/Messages.h"
#include "protocol/crossserver/Messages.h"
#include "protocol/friends/Messages.h"

// A challenge among friends, in chat or in a ranking, also between servers: nothing is won or lost.
namespace {

template <MessageId reportedBy>
Reply start(const Request& request) {
    const GameData* other = findGame(request.players, request.body["PlayerId"]);
    if (!other) return EErrorCode::IllegalRequest;
    // PlayerId becomes a term of the fight: a report that sends this field must name the same
    // player, or endBattle refuses it.
    return startBattle(request, battleAgainst(request.role, *other), reportedBy,
                       Value::record({{"PlayerId", other->BaseInfo.PlayerId}}));
}

Reply finish(const Request& request) {
    if (!endBattle(request)) return EErrorCode::WrongBattleResult;
    return Value::record({{"Result", request.body["Result"]}, {"AwardList", Value::list()}});
}

/// Friends remember it.
Reply finishAmongFriends(const Request& request) {
    Reply told = finish(request);
    // Noted only once the report was accepted, so a refused or repeated one adds no duel. A Result
    // of 0 is a defeat, 1 or more a victory.
    if (!told.refusal) noteDuel(request, request.body["PlayerId"], request.body["Result"].integer() > 0);
    return told;
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Common_FightStart_Req, start<MSG_ID::WS_Common_FightResult_Req>},
    {MSG_ID::WS_Common_FightResult_Req, finish},
    {MSG_ID::WS_CrossServer_CommonFightResult_Req, finish},
    {MSG_ID::WS_Friends_FightStart_Req, start<MSG_ID::WS_Friends_FightResult_Req>, EFuncType::Friends},
    {MSG_ID::WS_Friends_FightResult_Req, finishAmongFriends, EFuncType::Friends},
};

}  // namespace
