/*
 * A treasure that spreads its damage and its chance to silence over four blows, and that changes
 * stats by its passive skills. Each blow is a step of its own after the effect at frame 82.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/legend/Legends.h"

namespace {

/// The golden tiger tally strikes all enemies four times, and may silence them each time.
class qyHuangjinhufu final : public qyBaseLegendSkill {
    Show getShow() const override { return {6640100, 152_f}; }
    void action1() override {
        at(82_f, [this] { effectOnEnemies(6640101); });
        for (const BattleTime blow : {93_f, 101_f, 112_f, 124_f}) {
            at(blow, [this] {
                // Asked anew at each blow, so an enemy that fell to an earlier one is left out.
                for (qyHero* enemy : enemies()) {
                    strike(*enemy, points() / 4);
                    if (points() <= 0) continue;
                    // cast() has paused this unit; it moves again from here, before the show ends.
                    enemy->resume();
                    // A value of 20 per cent gives 50 per mille at each blow.
                    control(*enemy, BUFF_TYPE_CONTROL_CHENMO, percent() * 10 / 4);
                }
                sound("audio/sound/bomb_2.mp3");
            });
        }
    }
};

using namespace gift;

const std::vector<LegendGift> gifts{
    {2, Allies, physicAttack, Points}, {2, Allies, violent, Rate},         {3, Allies, physicDefend, Points},
    {3, Allies, block, Rate},          {4, Allies, tough, Rate},           {4, Enemies, physicAttack, Points},
    {5, Allies, violent, Rate},        {5, Enemies, physicDefend, Points}, {6, Allies, hit, Rate},
    {6, Enemies, maxHp, Points},       {7, Allies, pierce, Rate},          {7, Enemies, turnHp, Points},
    {8, Allies, physicAttack, Points}, {9, Allies, pierce, Points},
};

const bool added = qyLegendSkillSystem::add<qyHuangjinhufu>(4, gifts);

}  // namespace
