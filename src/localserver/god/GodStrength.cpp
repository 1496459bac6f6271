#include "localserver/hero/Recount.h"
#include "protocol/god/GodRules.h"

namespace {

/// What a hero gains of each point of power that the battle treasures have won by growing. Their skills are
/// no part of it: they work in battle.
constexpr std::pair<EAttrType, double> kShares[] = {
    {EAttrType::HP, 0.5},           {EAttrType::PhysicAttack, 0.05},
    {EAttrType::MagicAttack, 0.05}, {EAttrType::PhysicDefend, 0.04},
    {EAttrType::MagicDefend, 0.04},
};

void addGods(const Role& role, const HeroEntry&, AttributeGains& gains) {
    const double won = role.game.GodInfo.Power - godPower(1, 1);
    if (won <= 0) return;
    for (const auto& [attribute, share] : kShares) gains.add(attribute, std::floor(won * share));
}

const HeroStrength gods{addGods};

}  // namespace
