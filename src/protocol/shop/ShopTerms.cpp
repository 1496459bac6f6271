/*
 * Answers when a shop last renewed its offers, when it will next, and what a renewal costs. Each
 * answer reads the shop's settings afresh; the two times take the shortest distance to any daily
 * renewal time.
 */
#include "protocol/shop/ShopTerms.h"

#include "base/text/TimeText.h"
#include "base/util/Durations.h"
#include "tables/common/CommonSettings.h"
#include "tables/common/qyDataConfig.h"

namespace {

CommonSettings::Shop termsOf(EShopType shop) {
    return qyDataConfig::m_kCommonCfg.shops.of(std::to_string(static_cast<int>(shop)));
}

/// From a time of day to the next one like it, within a day.
double secondsBetween(double from, double to) {
    // From 22:00 to 04:00 the remainder is -18 hours, and adding a day makes it 6. It also brings
    // a full server time down to within a day.
    const double seconds = std::fmod(to - from, kDay);
    return seconds < 0 ? seconds + kDay : seconds;
}

}  // namespace

std::optional<double> sinceShopRenewal(EShopType shop, double time) {
    std::optional<double> shortest;
    for (const std::string& renewal : termsOf(shop).dailyRefreshTime) {
        const double since = secondsBetween(qyUtil::GetTimeByStr(renewal), std::round(time));
        shortest = std::min(shortest.value_or(since), since);
    }
    return shortest;
}

std::optional<double> untilShopRenewal(EShopType shop, double time) {
    std::optional<double> shortest;
    for (const std::string& renewal : termsOf(shop).dailyRefreshTime) {
        const double until = secondsBetween(std::round(time), qyUtil::GetTimeByStr(renewal));
        // In the very second of a renewal the distance is 0, but the next one is a whole day off.
        const double next = until > 0 ? until : kDay;
        shortest = std::min(shortest.value_or(next), next);
    }
    return shortest;
}

Award shopRenewalPrice(EShopType shop, int renewals) { return stepAt(termsOf(shop).refreshCost, renewals); }

int shopPlaces(EShopType shop) { return termsOf(shop).places; }
