#include "localserver/role/NewRole.h"
#include "tables/tech/qyTechTable.h"

namespace {

/// Each is half as high as the player's level allows.
void research(Role& role) {
    for (const qyTechRecord& tech : g_TechTable.records()) {
        if (tech.unlockLvl > role.level()) continue;
        const int allowed =
            std::min(tech.maxLvl, (role.level() - tech.unlockLvl) / std::max(tech.upInterval, 1));
        role.game.TechList.push_back({tech.id, std::max(allowed / 2, 1)});
    }
}

const VeteranShare share{research};

}  // namespace
