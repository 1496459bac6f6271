/*
 * Maximum hit points are raised once when the buff begins and lowered again when it ends. The
 * other four leave the unit's attributes alone and change the critical chance or the dodge within
 * each hit, upwards or downwards by the side their unit is on.
 */
#include "battle/buff/kind/BlessingBuffs.h"

#include "battle/buff/Buffs.h"

// What the tower sells beside more damage and less: better attributes for as long as the battle lasts.
// Parameter 1 is the share.

namespace {

class qyMoreMaxHp final : public qyBaseBuff {
    void initMy() override { hero->addBuffMaxHp(nullptr, param1, {.bubbles = 0}); }
    // Takes back by the same param1 that initMy added, so it mustn't change in between.
    void free() override { hero->reduceBuffMaxHp(param1); }
};

// The chance is in per mille, the parameter a share: 0.05 makes 50.
double inPerMille(const qyBaseBuff& buff) { return buff.param1 * 1000; }

// Hit and dodge scale with the unit's own attribute: 200 hit and a share of 0.1 take 20 off the
// target's dodge.
const BuffKinds kinds{
    BuffKind(BUFF_TYPE_PROPERTY_MAXHP).by<qyMoreMaxHp>(),
    BuffKind(BUFF_TYPE_PROPERTY_VIOLENT)
        .changesHit(EHitStep::ViolentRate, EHitRole::Attacker,
                    [](qyBaseBuff& buff, double chance, Hit&) { return chance + inPerMille(buff); }),
    BuffKind(BUFF_TYPE_PROPERTY_TOUGH)
        .changesHit(EHitStep::ViolentRate, EHitRole::Target,
                    [](qyBaseBuff& buff, double chance, Hit&) { return chance - inPerMille(buff); }),
    BuffKind(BUFF_TYPE_PROPERTY_HIT)
        .changesHit(
            EHitStep::Dodge, EHitRole::Attacker,
            [](qyBaseBuff& buff, double dodge, Hit& hit) { return dodge - hit.attacker.hit * buff.param1; }),
    BuffKind(BUFF_TYPE_PROPERTY_DODGE)
        .changesHit(
            EHitStep::Dodge, EHitRole::Target,
            [](qyBaseBuff& buff, double dodge, Hit& hit) { return dodge + hit.target.dodge * buff.param1; }),
};

}  // namespace
