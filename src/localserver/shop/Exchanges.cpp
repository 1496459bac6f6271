#include "localserver/Costs.h"
#include "localserver/Services.h"
#include "localserver/activity/GmActivities.h"
#include "tables/common/qyDataConfig.h"

// Currencies that are bought in any number, at one price.
namespace {

using enum ECommonAwardType;

struct Offer {
    EExchangeType type;
    ECommonAwardType currency;
    std::string_view setting;
};
constexpr Offer kOffers[] = {
    {EExchangeType::BarMoney, BarMoney, "barMoney"},
    {EExchangeType::WishTicket, WishTicket, "wishTicket"},
    {EExchangeType::GoldenKey, GoldenKey, "goldenKey"},
    {EExchangeType::TigerTally, TigerTally, "tigerTally"},
    {EExchangeType::ArtifactSoul, ArtifactSoul, "artifactSoul"},
    {EExchangeType::ArtifactMoney, ArtifactMoney, "artifactMoney"},
    {EExchangeType::ArtifactWheelCoin, ArtifactWheelCoin, "artifactWheelCoin"},
};

Reply buyForDiamonds(const Request& request) {
    Role& role = request.role;
    const auto* offer =
        std::ranges::find(kOffers, readAs<EExchangeType>(request.body["ExchangeType"]), &Offer::type);
    if (offer == std::end(kOffers)) return EErrorCode::NotOffered;
    const Value& terms = g_DataConfig->m_kCommonCfg["diamondExchange"][offer->setting];
    const int price = terms["diamond"][0].integer() /
                      (offer->currency == BarMoney && isActivityOn(role, "DiscountBar") ? 2 : 1);
    const int count = request.body["CountTime"].integer();
    if (const auto lack = payCosts(role, {{Diamond, 0, price}}, count)) return *lack;
    role.earn(offer->currency, terms["exchange"].number() * count);
    return Value::record({{"ExchangeInfo", role.game["ExchangeInfo"]}});
}

Reply exchangeFriendPoints(const Request& request) {
    const int price = g_DataConfig->m_kCommonCfg["barCardExchange"]["friendPoint"].integer();
    const int count = request.body["Count"].integer();
    if (const auto lack = payCosts(request.role, {{FriendPoint, 0, price}}, count)) return *lack;
    request.role.earn(BarCard, count);
    return Value::record({});
}

const RegisterServices services{
    {MSG_ID::WS_Common_DiamondExchange_Req, buyForDiamonds},
    {MSG_ID::WS_Common_BarCardExchange_Req, exchangeFriendPoints},
};

}  // namespace
