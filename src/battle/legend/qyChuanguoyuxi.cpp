/*
 * A treasure that strikes each living enemy once, with a chance to stun, and that changes stats by
 * its passive skills. Its steps count from the start of the cast: the effect at frame 80, the
 * sound at 95 and the blow at 98.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/legend/Legends.h"

namespace {

/// The seal of the realm strikes all enemies and may stun them.
class qyChuanguoyuxi final : public qyBaseLegendSkill {
    Show getShow() const override { return {6610100, 129_f}; }
    void action1() override {
        at(80_f, [this] { effectOnEnemies(6610101); });
        at(95_f, [this] { sound("audio/sound/bomb_2.mp3"); });
        at(98_f, [this] {
            for (qyHero* enemy : enemies()) {
                strike(*enemy, points());
                // Per cent becomes per mille: 15 gives 150.
                if (points() > 0) control(*enemy, BUFF_TYPE_CONTROL_HUNMI, percent() * 10);
            }
        });
    }
};

using namespace gift;

const std::vector<LegendGift> gifts{
    {2, Allies, magicAttack, Points}, {2, Allies, hit, Rate},
    {3, Allies, block, Rate},         {3, Enemies, magicAttack, Points},
    {4, Allies, magicDefend, Points}, {4, Allies, tough, Rate},
    {5, Allies, hit, Rate},           {5, Enemies, magicDefend, Points},
    {6, Allies, pierce, Rate},        {6, Enemies, maxHp, Points},
    {7, Allies, violent, Rate},       {7, Enemies, turnHp, Points},
    {8, Allies, magicAttack, Points}, {9, Allies, pierce, Points},
};

// Must stay below gifts, since constants of one file are initialised from top to bottom.
const bool added = qyLegendSkillSystem::add<qyChuanguoyuxi>(1, gifts);

}  // namespace
