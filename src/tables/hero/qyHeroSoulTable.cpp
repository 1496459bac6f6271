/*
 * Maps hall positions to the attributes that souls raise and to their amounts, and reads the bonus
 * for stars from the common settings.
 */
#include "tables/hero/qyHeroSoulTable.h"

#include "tables/common/CommonSettings.h"
#include "tables/common/qyDataConfig.h"

double qyHeroSoulTable::starBonus(int star) {
    // The settings are keyed by name, so 3 stars read the entry Star3.
    return qyDataConfig::m_kCommonCfg.heroSoulHall.addValue.of(fmt::format("Star{}", star));
}

EAttrType qyHeroSoulRecord::attributeAt(int position) {
    using enum EAttrType;
    constexpr std::array attributes = {PhysicAttack, MagicAttack, PhysicDefend, MagicDefend};
    const bool named = position >= 1 && position <= std::ssize(attributes);
    return named ? attributes[static_cast<std::size_t>(position - 1)] : HP;
}

double qyHeroSoulRecord::getAddition(int position) const {
    // Must keep the order of attributeAt: position 2 pairs MagicAttack with addMagic. Position 5,
    // like any other number outside 1 to 4, falls through to HP and addBlood.
    const std::array additions = {addAttack, addMagic, addAttackDefense, addMagicDefense};
    const bool named = position >= 1 && position <= static_cast<int>(additions.size());
    return named ? additions[static_cast<std::size_t>(position - 1)] : addBlood;
}
