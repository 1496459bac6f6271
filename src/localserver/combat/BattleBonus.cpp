/*
 * Drops gains of zero and adds the rest to the wave as one line, or none if nothing remains.
 */
#include "localserver/combat/BattleBonus.h"

void listBonus(BattleInfo::Wave& wave, BattleBonus kind, std::vector<AttributeValue> gains) {
    std::erase_if(gains, [](const AttributeValue& gain) { return gain.value == 0; });
    if (!gains.empty())
        wave.BattleAttrList.push(Value::record({{"BattleAttrType", kind}, {"AttrList", toValue(gains)}}));
}
