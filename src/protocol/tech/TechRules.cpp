/*
 * Works out how far a tech may rise and what that costs in food. Steps are the levels from which a
 * tech is raised, so the last is maxLvl - 1.
 */
#include "protocol/tech/TechRules.h"

#include "tables/role/qyPlayerUpgradeTable.h"
#include "tables/tech/qyTechTable.h"
#include "tables/tech/qyTechUpgradeTable.h"

int lastTechStep(const qyTechRecord& tech, int techLevel, int playerLevel) {
    if (playerLevel < tech.unlockLvl) return -1;
    // With unlockLvl 20 and upInterval 5, a player of level 32 may raise from level 2 at most,
    // which takes player level 30.
    if (tech.upInterval > 1)
        return std::min((playerLevel - tech.unlockLvl) / tech.upInterval, tech.maxLvl - 1);
    const bool playerIsDone = std::max(playerLevel, techLevel) >= MAX_ROLE_LEVEL;
    return (playerIsDone ? tech.maxLvl : std::min(playerLevel, tech.maxLvl)) - 1;
}

int playerLevelFor(const qyTechRecord& tech, int techLevel) {
    if (tech.upInterval > 1) return tech.unlockLvl + techLevel * tech.upInterval;
    return std::max(tech.unlockLvl, std::min(techLevel + 1, MAX_ROLE_LEVEL));
}

int techCost(int techId, int techLevel) {
    return g_TechUpgradeTable.getTechUpgradeCost(techId, std::max(techLevel, 1));
}

TechRun techRun(const qyTechRecord& tech, int techLevel, int playerLevel, double food) {
    TechRun run;
    for (int step = techLevel; step <= lastTechStep(tech, techLevel, playerLevel); ++step) {
        const int price = run.price + techCost(tech.id, step);
        // Compares the sum so far, not the single price; a run that stops at once keeps price and
        // level 0.
        if (price > food) break;
        run = {price, step + 1};
    }
    return run;
}
