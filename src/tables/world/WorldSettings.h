#pragma once
#include "base/data/Value.h"

extern Value m_kWorldBaseCfg;
/// The same as it was read, with keys in the place of texts.
extern Value kWorldBaseTable;
extern Value m_kWorldBossCfg;

/// The diamonds for another fight against the world boss, after so many bought today; the last price stays.
inline int getWorldBossFightPrice(int bought) {
    const Value& prices = m_kWorldBossCfg["buyFightCount"]["costDiamondList"];
    return prices[std::min(bought, static_cast<int>(prices.size()) - 1)].integer();
}
