#include "localserver/campaign/CampaignProgress.h"
#include "localserver/role/NewRole.h"
#include "tables/god/qyGodBaseTable.h"
#include "tables/god/qyGodStarTable.h"
#include "tables/god/qyGodUpgradeTable.h"

namespace {

constexpr int kLevel = 40;
constexpr int kStar = 3;

void raiseGods(Role& role) {
    GodInfo& gods = role.game.GodInfo;
    gods.GodList.clear();
    for (const qyGodBaseRecord& god : g_GodBaseTable.records()) {
        if (god.open == 0 || isLevelWon(role, g_ForceSetTable.getLastLevelId(god.open), ELevelType::Normal))
            gods.GodList.push_back(god.id);
    }
    gods.Level = kLevel;
    gods.Star = kStar;
    gods.Power =
        std::floor(g_GodUpgradeTable.getOrEmpty(kLevel).power * g_GodStarTable.getOrEmpty(kStar).power);
}

const VeteranShare share{raiseGods};

}  // namespace
