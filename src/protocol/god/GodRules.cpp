/*
 * Derives the level cap, experience, power and costs of battle treasures from their tables.
 * Experience is one running total from level 1 on: godExpBelow turns a level into such a total,
 * and godLevelAt turns a total back into a level.
 */
#include "protocol/god/GodRules.h"

#include "tables/bag/qyItemTable.h"
#include "tables/god/qyGodSkillUpgradeTable.h"
#include "tables/god/qyGodStarTable.h"
#include "tables/god/qyGodUpgradeTable.h"

namespace {

/// The weakest of the materials pays.
std::vector<Award> costs(const qyItemTable::List& materials, int count, int gold) {
    // Without any material the entry stays in its place with id 0, so gold is still the second.
    return {{ECommonAwardType::Item, materials.empty() ? 0 : materials.front()->id, count},
            {ECommonAwardType::Gold, 0, gold}};
}

}  // namespace

int godLevelCap(int playerLevel) {
    return std::min(g_GodUpgradeTable.highest(&qyGodUpgradeRecord::id, 1), playerLevel);
}

double godExpOf(int level) { return static_cast<double>(g_GodUpgradeTable.getOrEmpty(level).exp); }

double godExpBelow(int level) {
    double exp = 0;
    for (int below = 1; below < level; ++below) exp += godExpOf(below);
    return exp;
}

int godLevelAt(double allExp, int cap) {
    double filled = 0;
    // If the first two levels take 100 and 200, a total of 100 is still level 1, 101 is level 2
    // and 301 level 3, as far as the cap allows.
    for (int level = 1; level < cap; ++level) {
        filled += godExpOf(level);
        if (allExp <= filled) return level;
    }
    return cap;
}

double godPower(int level, int star) {
    const auto* levelRecord = g_GodUpgradeTable.getRecord(level);
    const auto* starRecord = g_GodStarTable.getRecord(star);
    // A level or star without a record counts as a factor of 1 and leaves the other in force.
    return (levelRecord ? levelRecord->power : 1) * (starRecord ? starRecord->power : 1);
}

std::vector<Award> godStarCosts(int star) {
    const qyGodStarRecord& step = g_GodStarTable.getOrEmpty(star);
    return costs(g_ItemTable.getGodStarUpItems(), step.costitemCount, step.costgold);
}

std::vector<Award> godSkillCosts(int skillLevel) {
    const qyGodSkillUpgradeRecord& step = g_GodSkillUpgradeTable.getOrEmpty(skillLevel);
    return costs(g_ItemTable.getGodSkillUpItems(), step.costitemCount, step.costgold);
}
