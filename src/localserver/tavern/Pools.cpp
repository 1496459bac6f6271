/*
 * Sets up the tavern's pools for the day and handles the target award and the change of country.
 * openPools runs on a new day and refreshes prices, the free draw, the country and the targets in
 * the role's BarInfo. Draws.cpp raises the target counts and takeTarget lowers them. findPool
 * gives both the same pools to change in place.
 */
#include "localserver/tavern/Pools.h"

#include "localserver/Calendar.h"
#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "protocol/tavern/Messages.h"

// What the tavern offers, apart from the draws themselves.

const Note<BarInfo> kBarInfo{"BarInfo", Told::AtLogin};

namespace {

using enum ECommonAwardType;

// Ten draws at once are priced 120 below ten single ones, which come to 2800.
constexpr int kOneDraw = 280, kTenDraws = 2680, kOtherCountry = 100;

ECountryType countryAfter(ECountryType country) {
    // Qun wraps round to Wei; the step by one needs the values between them to be consecutive.
    return country == ECountryType::Qun ? ECountryType::Wei
                                        : static_cast<ECountryType>(static_cast<int>(country) + 1);
}

void setTarget(BarPool& pool, int draws, std::vector<Award> awards) {
    // Count is left alone, so draws made towards a target carry over to the next day.
    pool.TargetAward.Target = draws;
    pool.TargetAward.AwardList = std::move(awards);
}

void setPrices(BarPool& pool) {
    pool.OneDiamond = kOneDraw;
    pool.TenDiamond = kTenDraws;
    pool.NextTm = startOfDay(serverDay() + 1);
}

/// Each day has a free draw and another country.
void openPools(Role& role) {
    BarInfo& bar = kBarInfo.of(role);
    setPrices(bar.Normal);
    bar.Normal.DailyFree = 1;
    setTarget(bar.Normal, 30, {{BarMoney, 0, 3}, {Item, 2040301, 10}});

    setTarget(bar.Friend, 20, {{BarCard, 0, 2}, {Gold, 0, 100'000}});

    setPrices(bar.Country);
    // max lifts a NextCountry below Wei up to Wei, so that the first country is a real one.
    bar.Country.Country = std::max(bar.Country.NextCountry, ECountryType::Wei);
    bar.Country.NextCountry = countryAfter(bar.Country.Country);
    bar.Country.ChangeDiamon = kOtherCountry;
    setTarget(bar.Country, 30, {{BarMoney, 0, 5}, {Item, 2041701, 20}});
}

Reply tellPools(const Role& role) { return Value::record({{"BarInfo", toValue(kBarInfo.of(role))}}); }

Reply takeTarget(const Request& request) {
    BarPool* pool = findPool(request.role, readAs<EBarType>(request.body["BarType"]));
    if (!pool || !pool->TargetAward.isReached()) return EErrorCode::IllegalRequest;
    // Subtracted, not cleared: 37 draws towards 30 leave 7 for the next award.
    pool->TargetAward.Count -= pool->TargetAward.Target;
    giveAwards(request.role, pool->TargetAward.AwardList);
    return tellPools(request.role);
}

Reply setCountry(const Request& request) {
    BarPool& pool = kBarInfo.of(request.role).Country;
    const auto wanted = readAs<ECountryType>(request.body["Country"]);
    const bool exists = wanted >= ECountryType::Wei && wanted <= ECountryType::Qun;
    if (!exists || wanted == pool.Country) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(request.role, {{Diamond, 0, pool.ChangeDiamon}})) return *lack;
    pool.Country = wanted;
    // Otherwise the chosen country would come again on the next day.
    if (pool.NextCountry == wanted) pool.NextCountry = countryAfter(wanted);
    return tellPools(request.role);
}

const OnNewDay newDay{openPools};
const RegisterServices<kAlways> services{
    {MSG_ID::WS_Bar_TargetAward_Req, takeTarget},
    {MSG_ID::WS_Bar_SetCountry_Req, setCountry},
};

}  // namespace

BarPool* findPool(Role& role, EBarType pool) {
    BarInfo& bar = kBarInfo.of(role);
    switch (pool) {
        case EBarType::Normal:
            return &bar.Normal;
        case EBarType::Friend:
            return &bar.Friend;
        case EBarType::Country:
            return &bar.Country;
    }
    return nullptr;
}
