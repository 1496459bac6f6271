/*
 * Prices what diamonds buy and rules on how often it may be bought in a day. One table ties
 * exchange types to their offers in the common settings; a second, shorter one adds today's
 * counter and the limit by VIP level. A caller finds the daily entry first, asks it for a refusal,
 * and then for price and gain, which both come from the first table.
 */
#include "protocol/shop/DailyExchange.h"

#include "base/data/entryWith.h"
#include "protocol/shop/DiamondOffer.h"
#include "tables/common/qyDataConfig.h"
#include "tables/vip/qyVipTable.h"

namespace {

using enum EExchangeType;
using Vip = qyVipRecord;

constexpr DailyExchange kExchanges[] = {
    {Gold, &ExchangeInfo::GoldCount, &Vip::exchangeGoldNum},
    {Food, &ExchangeInfo::FoodCount, &Vip::exchangeFoodNum},
    {Tili, &ExchangeInfo::TiliCount, &Vip::exchangeTiliNum},
    {SkillBook, &ExchangeInfo::SkillBookCount, &Vip::exchangeSkillBookNum},
    {GemOpenHole, &ExchangeInfo::GemOpenHoleCount, &Vip::exchangeGemOpenHoleNum},
    {DollsMoney, &ExchangeInfo::DollsMoneyCount, &Vip::exchangeDollsMoneyNum},
    {Sweep, &ExchangeInfo::SweepCount, &Vip::exchangeSweepNum},
};

struct Sold {
    EExchangeType type;
    CommonSettings::Offer CommonSettings::DiamondExchange::* terms;
};
using Offers = CommonSettings::DiamondExchange;
// Holds pointers to members instead of prices: the table can be constexpr, while the settings are
// read anew at each call.
constexpr Sold kSold[] = {
    {Gold, &Offers::gold},
    {Food, &Offers::food},
    {Tili, &Offers::tili},
    {Sweep, &Offers::sweep},
    {SkillBook, &Offers::skillBook},
    {GemOpenHole, &Offers::gemOpenHole},
    {BarMoney, &Offers::barMoney},
    {DollsMoney, &Offers::dollsMoney},
    {WishTicket, &Offers::wishTicket},
    {TigerTally, &Offers::tigerTally},
    {GoldenKey, &Offers::goldenKey},
    {ArtifactSoul, &Offers::artifactSoul},
    {ArtifactMoney, &Offers::artifactMoney},
    {ArtifactWheelCoin, &Offers::artifactWheelCoin},
};
// A daily exchange without a row above would get the empty offer's terms without notice, so a
// missing or doubled row stops the build.
static_assert(std::ranges::all_of(
                  kExchanges,
                  [](EExchangeType type) { return std::ranges::count(kSold, type, &Sold::type) == 1; },
                  &DailyExchange::type),
              "what is sold daily has a price");

}  // namespace

const CommonSettings::Offer& diamondOffer(EExchangeType type) {
    // Static, because a reference to it is returned for types that have no row.
    static const CommonSettings::Offer none;
    const Sold* sold = entryWith(kSold, &Sold::type, type);
    return sold ? qyDataConfig::m_kCommonCfg.diamondExchange.*sold->terms : none;
}

int diamondPrice(EExchangeType type, bool isHalfPriceDay) {
    const int price = diamondOffer(type).price();
    // Only BarMoney is halved, and the division drops the remainder: 75 becomes 37.
    return type == EExchangeType::BarMoney && isHalfPriceDay ? price / 2 : price;
}

int DailyExchange::limit(int vipLevel) const { return g_VipTable.getOrEmpty(vipLevel).*dailyLimit; }

int DailyExchange::price(int used, int times) const {
    int sum = 0;
    // Steps count from 0: with 2 used and 3 wanted it adds the prices of steps 2, 3 and 4. For
    // `times` below 1 the sum is 0.
    for (int time = used; time < used + times; ++time) sum += diamondOffer(type).price(time);
    return sum;
}

int DailyExchange::gain() const { return diamondOffer(type).exchange; }

std::optional<EErrorCode> DailyExchange::refusal(const GameData& player, int used, int times) const {
    const int vipLevel = player.BaseInfo.VipLevel;
    if (times < 1) return EErrorCode::IllegalRequest;
    // With a limit of 5 and 3 used, 2 more pass and 3 are refused. Subtracting from the limit
    // avoids the overflow that `used + times` could run into with a huge request, and this check
    // comes before the multiplication below.
    if (times > limit(vipLevel) - used) return EErrorCode::ExchangedOut;
    // Only Tili has a ceiling on what the player holds. Landing exactly on tiliMax is still
    // allowed.
    if (type == Tili &&
        player.Wealth[ECommonAwardType::Tili] + gain() * times > g_VipTable.getOrEmpty(vipLevel).tiliMax)
        return EErrorCode::HeroAtItsHeight;
    return std::nullopt;
}

const DailyExchange* findDailyExchange(EExchangeType type) {
    const auto* found = std::ranges::find(kExchanges, type, &DailyExchange::type);
    return found == std::end(kExchanges) ? nullptr : found;
}
