/*
 * A treasure that heals the allies and raises their morale in one step at frame 86, and that
 * changes stats by its passive skills. Who is helped is settled when the cast starts.
 */
#include "battle/legend/Legends.h"

namespace {

/// The needles of the king of medicine heal their side and raise its morale.
class qyYaowangjinzhen final : public qyBaseLegendSkill {
    Show getShow() const override { return {6630100, 117_f}; }
    void action1() override {
        at(86_f, [this, side = allies()] {
            for (qyHero* ally : side) {
                battle().view.effect(*ally, 6630101, {});
                // No hero is named as the healer.
                ally->addHp(nullptr, points(), {.bubbles = 3, .interval = 0.4_s});
                // Here the second value is a plain amount of morale, neither a chance nor a share:
                // 20 adds 20.
                ally->addMpAndTell(percent());
            }
            sound("audio/sound/cure.mp3");
        });
    }
};

using namespace gift;

const std::vector<LegendGift> gifts{
    {2, Allies, magicDefend, Points},  {2, Allies, dodge, Rate},          {3, Allies, pierce, Rate},
    {3, Enemies, magicDefend, Points}, {4, Allies, magicAttack, Points},  {4, Allies, violent, Rate},
    {5, Allies, dodge, Rate},          {5, Enemies, magicAttack, Points}, {6, Allies, block, Rate},
    {6, Enemies, maxHp, Points},       {7, Allies, turnHp, Points},       {7, Allies, tough, Rate},
    {8, Allies, physicDefend, Points}, {9, Enemies, turnHp, Points},
};

const bool added = qyLegendSkillSystem::add<qyYaowangjinzhen>(3, gifts);

}  // namespace
