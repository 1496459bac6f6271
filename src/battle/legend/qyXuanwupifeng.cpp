/*
 * A treasure that shields the allies in one step at frame 84 and may give each of them a guarding
 * buff, and that changes stats by its passive skills. Each ally counts as the maker of its own
 * shield and buff.
 */
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/legend/Legends.h"

namespace {

/// The cloak of the black tortoise shields its side, and may harden it.
class qyXuanwupifeng final : public qyBaseLegendSkill {
    Show getShow() const override { return {6620100, 104_f}; }
    void action1() override {
        // The side is listed when the cast starts, not when the shield comes.
        at(84_f, [this, side = allies()] {
            for (qyHero* ally : side) {
                battle().buffs.createShield(ally, *ally, BUFF_TYPE_SHIELD_PHYSICMAGIC, points());
                // The throw is made for each ally separately, so some may get the buff and others
                // not. It has strength 0.2 and lasts 2 rounds.
                if (battle().dice.isSucceedRate(percent() * 10))
                    battle().buffs.createBuff(ally, *ally, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC, 0.2,
                                              0, 2);
            }
            sound("audio/sound/cure.mp3");
        });
    }
};

using namespace gift;

const std::vector<LegendGift> gifts{
    {2, Allies, physicDefend, Points},  {2, Allies, tough, Rate},    {3, Allies, dodge, Rate},
    {3, Enemies, physicAttack, Points}, {4, Allies, hit, Rate},      {4, Enemies, physicDefend, Points},
    {5, Allies, physicAttack, Points},  {5, Allies, pierce, Rate},   {6, Allies, maxHp, Points},
    {6, Allies, dodge, Rate},           {7, Allies, turnHp, Points}, {7, Allies, block, Rate},
    {8, Allies, physicDefend, Points},  {9, Allies, block, Points},
};

const bool added = qyLegendSkillSystem::add<qyXuanwupifeng>(2, gifts);

}  // namespace
