#include "localserver/hero/Recount.h"
#include "tables/tech/qyTechTable.h"

namespace {

void addTeamTechs(const Role& role, const HeroEntry&, AttributeGains& gains) {
    for (const TechEntry& studied : role.game.TechList) {
        const qyTechRecord& tech = g_TechTable.getOrEmpty(studied.TechId);
        if (tech.type != ETechType::Team || studied.Level <= 0) continue;
        for (const qyTechRecord::Bonus& bonus : tech.bonuses)
            gains.add(static_cast<EAttrType>(bonus.attrType), bonus.at(studied.Level));
    }
}

const HeroStrength team{addTeamTechs};

}  // namespace
