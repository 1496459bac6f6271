#pragma once
// All that battle treasures are written with.
#include "battle/Battle.h"

/// The words of gifts: to whom, what, and by which value.
namespace gift {

using enum LegendGift::Whom;
using enum LegendGift::By;

template <HeroAttribute qyHero::* Attribute>
void add(qyHero& hero, double amount) {
    hero.*Attribute += amount;
}
constexpr auto physicAttack = add<&qyHero::physicAttack>;
constexpr auto physicDefend = add<&qyHero::physicDefend>;
constexpr auto magicAttack = add<&qyHero::magicAttack>;
constexpr auto magicDefend = add<&qyHero::magicDefend>;
constexpr auto hit = add<&qyHero::hit>;
constexpr auto dodge = add<&qyHero::dodge>;
constexpr auto violent = add<&qyHero::violent>;
constexpr auto tough = add<&qyHero::tough>;
constexpr auto pierce = add<&qyHero::pierceDamage>;
inline void block(qyHero& hero, double amount) { hero.addBlock(amount); }
inline void maxHp(qyHero& hero, double amount) { hero.addBuffMaxHpPoint(amount); }
inline void turnHp(qyHero& hero, double amount) { hero.buffRoundHpAdd += amount; }

}  // namespace gift
