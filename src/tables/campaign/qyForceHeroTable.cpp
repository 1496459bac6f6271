/*
 * Filters a line-up's five places down to those that name a hero, keeping their order.
 */
#include "tables/campaign/qyForceHeroTable.h"

std::vector<qyForceEnemy> qyForceHeroRecord::heroList() const {
    std::vector<qyForceEnemy> enemies;
    std::ranges::copy_if(places, std::back_inserter(enemies),
                         [](const auto& enemy) { return enemy.templateId > 0; });
    return enemies;
}
