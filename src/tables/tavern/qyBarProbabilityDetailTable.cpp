/*
 * Selects the published rates of a tab, for one country if wanted, and packs them into nested
 * lists for the rate window.
 */
#include "tables/tavern/qyBarProbabilityDetailTable.h"

#include "tables/hero/qyHeroTable.h"

qyBarProbabilityDetailTable::List qyBarProbabilityDetailTable::getRates(EBarTab tab,
                                                                        ECountryType country) const {
    return having([&](const Record& rate) {
        if (rate.barType != tab) return false;
        const qyHeroRecord* hero = g_HeroTable.getRecord(rate.heroId);
        // The row holds no country, so the hero's record decides; a rate whose hero is unknown
        // appears only when no country is given.
        return country == ECountryType{} || (hero && hero->country == country);
    });
}

Value qyBarProbabilityDetailTable::getList(EBarTab tab, ECountryType country) const {
    Value rates = Value::list();
    for (const Record* rate : getRates(tab, country))
        rates.push(Value::List{static_cast<int>(rate->type), rate->heroId, 1, rate->probability});
    return rates;
}
