/*
 * Sells horns for diamonds: the count must lie between 1 and kMostHornsAtOnce, the price is taken
 * for all of them together, and the horns come only after that payment has succeeded.
 */
#include "localserver/Costs.h"
#include "localserver/Services.h"
#include "protocol/chat/Messages.h"
#include "tables/chat/ChatLimits.h"

namespace {

Reply buyHorns(const Request& request) {
    const int count = request.body["Count"].integer();
    if (count < 1 || count > kMostHornsAtOnce) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(request.role, {{ECommonAwardType::Diamond, 0, kHornPrice}}, count))
        return *lack;
    request.role.earn(ECommonAwardType::Horn, count);
    return acknowledge(request);
}

const RegisterServices<EFuncType::Chat> services{{MSG_ID::WS_Common_BuyHorn_Req, buyHorns}};

}  // namespace
