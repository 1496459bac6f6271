/*
 * A treasure that deals its damage in three blows and takes morale with each, and that changes
 * stats by its passive skills. No chance is thrown here: both values are split evenly over the
 * blows.
 */
#include "battle/legend/Legends.h"

namespace {

/// The book of great peace strikes all enemies three times and takes their morale.
class qyTaipingyaoshu final : public qyBaseLegendSkill {
    Show getShow() const override { return {6650100, 130_f}; }
    void action1() override {
        at(80_f, [this] { effectOnEnemies(6650101); });
        for (const BattleTime blow : {87_f, 97_f, 107_f}) {
            // The list is taken when the cast starts, so all three blows go to the same units,
            // including one that has died in between.
            at(blow, [this, struck = enemies()] {
                for (qyHero* enemy : struck) {
                    enemy->resume();
                    strike(*enemy, points() / 3);
                    // With a value of 30, each blow takes 10 morale.
                    enemy->addMpAndTell(-percent() / 3);
                }
            });
        }
    }
};

using namespace gift;

const std::vector<LegendGift> gifts{
    {2, Allies, pierce, Rate},          {2, Enemies, magicDefend, Points}, {3, Allies, hit, Rate},
    {3, Enemies, physicDefend, Points}, {4, Enemies, maxHp, Points},       {4, Enemies, block, Rate},
    {5, Allies, magicAttack, Points},   {5, Enemies, dodge, Rate},         {6, Allies, physicAttack, Points},
    {6, Allies, violent, Rate},         {7, Enemies, turnHp, Points},      {7, Enemies, tough, Rate},
    {8, Allies, magicAttack, Points},   {9, Allies, physicAttack, Points},
};

const bool added = qyLegendSkillSystem::add<qyTaipingyaoshu>(5, gifts);

}  // namespace
