/*
 * Both lookups scan the rows in table order and return the first that fits, so a row for one
 * attacker or parameter must stand before the general one.
 */
#include "tables/combat/qyBuffLookTable.h"

const qyBuffLookRecord* qyBuffLookTable::getLook(int buffType, int attackerAvatar, double param1) const {
    const auto fits = [&](const qyBuffLookRecord& look) {
        // A negative param1 in the row fits any negative value: -1 fits -0.3, while 5 fits only 5.
        return look.buffType == buffType &&
               (look.attackerAvatar == 0 || look.attackerAvatar == attackerAvatar) &&
               (look.param1 == 0 || (look.param1 < 0 ? param1 < 0 : param1 == look.param1));
    };
    const auto found = std::ranges::find_if(records(), fits);
    return found == records().end() ? nullptr : &*found;
}

const qyBuffEffectRecord& qyBuffEffectTable::getPlace(std::string_view effect) const {
    static const qyBuffEffectRecord usual;
    const auto found = std::ranges::find(records(), effect, &qyBuffEffectRecord::effect);
    return found == records().end() ? usual : *found;
}
