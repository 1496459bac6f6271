/*
 * Collects what the studied team techs give into one flat list, which the registered HeroStrength
 * adds for a hero whoever it is.
 */
#include "localserver/tech/TechStrength.h"

#include "localserver/hero/Recount.h"
#include "tables/tech/qyTechTable.h"

namespace {

const HeroStrength team{
    [](const Role& role, const HeroEntry&, AttributeGains& gains) { gains.add(teamTechGains(role.game)); }};

}  // namespace

std::vector<AttributeValue> teamTechGains(const GameData& game) {
    std::vector<AttributeValue> gains;
    for (const TechEntry& studied : game.TechList) {
        const qyTechRecord& tech = g_TechTable.getOrEmpty(studied.TechId);
        // Entries at level 0 are passed over, so bonus.at is asked for levels from 1 up.
        if (tech.type != ETechType::Team || studied.Level <= 0) continue;
        for (const qyTechRecord::Bonus& bonus : tech.bonuses)
            gains.push_back(
                {.type = static_cast<EAttrType>(bonus.attrType), .value = bonus.at(studied.Level)});
    }
    return gains;
}
