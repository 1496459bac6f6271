#include "protocol/shop/DailyExchange.h"

#include "tables/common/qyDataConfig.h"
#include "tables/vip/qyVipTable.h"

namespace {

using enum EExchangeType;
using Vip = qyVipRecord;

constexpr DailyExchange kExchanges[] = {
    {Gold, "gold", "GoldCount", &Vip::exchangeGoldNum},
    {Food, "food", "FoodCount", &Vip::exchangeFoodNum},
    {Tili, "tili", "TiliCount", &Vip::exchangeTiliNum},
    {SkillBook, "skillBook", "SkillBookCount", &Vip::exchangeSkillBookNum},
    {GemOpenHole, "gemOpenHole", "GemOpenHoleCount", &Vip::exchangeGemOpenHoleNum},
    {DollsMoney, "dollsMoney", "DollsMoneyCount", &Vip::exchangeDollsMoneyNum},
    {Sweep, "sweep", "SweepCount", &Vip::exchangeSweepNum},
};

const Value& terms(const DailyExchange& exchange) {
    return qyDataConfig::m_kCommonCfg["diamondExchange"][exchange.setting];
}

}  // namespace

int DailyExchange::limit(int vipLevel) const { return g_VipTable.getOrEmpty(vipLevel).*dailyLimit; }

int DailyExchange::price(int used, int times) const {
    const Value& prices = terms(*this)["diamond"];
    const int last = std::max(static_cast<int>(prices.size()) - 1, 0);
    int sum = 0;
    for (int time = used; time < used + times; ++time) sum += prices[std::clamp(time, 0, last)].integer();
    return sum;
}

int DailyExchange::gain() const { return terms(*this)["exchange"].integer(); }

const DailyExchange* findDailyExchange(EExchangeType type) {
    const auto* found = std::ranges::find(kExchanges, type, &DailyExchange::type);
    return found == std::end(kExchanges) ? nullptr : found;
}
