#include "tables/hero/qyHeroSoulTable.h"

double qyHeroSoulRecord::getAddition(int position) const {
    const std::array additions = {addAttack, addMagic, addAttackDefense, addMagicDefense};
    const bool named = position >= 1 && position <= static_cast<int>(additions.size());
    return named ? additions[static_cast<std::size_t>(position - 1)] : addBlood;
}
