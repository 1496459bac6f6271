/*
 * Makes the standing bonuses known as plain rows, with no classes of their own. Rows for damage
 * and defence name no ratio, so parameter 1 of the buff is the share and parameter 2 the flat
 * amount. Those for a country or type add a test that the unit has to pass. The marks are known
 * but change nothing, and the last three are never made into buffs.
 */
#include "battle/buff/kind/AuraBuffs.h"

#include "battle/buff/Buffs.h"

// Standing bonuses that the record of a battle gives its waves. Some are for units of one country or type
// only.

namespace {

// The country is a template argument because onlyFor takes a plain function pointer, which can't
// carry a captured value.
template <ECountryType Country>
bool isOf(const qyHero& hero) {
    return hero.getCountry() == Country;
}
template <EHeroType Type>
bool isA(const qyHero& hero) {
    return hero.heroRecord.heroType == Type;
}

// One type can serve as bonus or as penalty this way. A later debuff call in a row replaces the
// setting, as the defence rows of the countries do.
BuffKind aura(int type) { return BuffKind(type).debuff(BuffKind::EDebuff::WhenNegative); }
/// Listed like any buff, but nothing goes by it.
BuffKind mark(int type) { return aura(type); }

// Nobody reads this object: its constructor registers the rows.
const BuffKinds kinds{
    aura(BUFF_ALLDAMAGE).dealsMore(),
    aura(BUFF_C1DAMAGE).dealsMore().onlyFor(isOf<ECountryType::Wei>),
    aura(BUFF_C2DAMAGE).dealsMore().onlyFor(isOf<ECountryType::Shu>),
    aura(BUFF_C3DAMAGE).dealsMore().onlyFor(isOf<ECountryType::Wu>),
    aura(BUFF_C4DAMAGE).dealsMore().onlyFor(isOf<ECountryType::Qun>),
    aura(BUFF_T1DAMAGE).dealsMore().onlyFor(isA<EHeroType::Force>),
    aura(BUFF_T2DAMAGE).dealsMore().onlyFor(isA<EHeroType::Intelligence>),
    aura(BUFF_T3DAMAGE).dealsMore().onlyFor(isA<EHeroType::Tili>),

    aura(BUFF_ALLDEFEND).takesLess(),
    aura(BUFF_C1DEFEND).debuff(BuffKind::EDebuff::Never).takesLess().onlyFor(isOf<ECountryType::Wei>),
    aura(BUFF_C2DEFEND).debuff(BuffKind::EDebuff::Never).takesLess().onlyFor(isOf<ECountryType::Shu>),
    aura(BUFF_C3DEFEND).debuff(BuffKind::EDebuff::Never).takesLess().onlyFor(isOf<ECountryType::Wu>),
    aura(BUFF_C4DEFEND).debuff(BuffKind::EDebuff::Never).takesLess().onlyFor(isOf<ECountryType::Qun>),
    aura(BUFF_T1DEFEND).takesLess().onlyFor(isA<EHeroType::Force>),
    aura(BUFF_T2DEFEND).takesLess().onlyFor(isA<EHeroType::Intelligence>),
    aura(BUFF_T3DEFEND).takesLess().onlyFor(isA<EHeroType::Tili>),

    mark(BUFF_ATTACKC1),
    mark(BUFF_ATTACKC2),
    mark(BUFF_ATTACKC3),
    mark(BUFF_ATTACKC4),
    mark(BUFF_DEFENDC1),
    mark(BUFF_DEFENDC2),
    mark(BUFF_DEFENDC3),
    mark(BUFF_DEFENDC4),
    mark(BUFF_ATTACKT1),
    mark(BUFF_ATTACKT2),
    mark(BUFF_ATTACKT3),
    mark(BUFF_DEFENDT1),
    mark(BUFF_DEFENDT2),
    mark(BUFF_DEFENDT3),

    // The side keeps their first parameter.
    BuffKind(BUFF_TYPE_LI_ZHI).neverMade(),
    BuffKind(BUFF_TYPE_ZHI_TI).neverMade(),
    BuffKind(BUFF_TYPE_TI_LI).neverMade(),
};

}  // namespace
