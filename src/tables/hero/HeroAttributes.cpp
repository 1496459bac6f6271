/*
 * Works out a hero's attributes in two stages. Growth per level comes from the hero's quality,
 * star and awakening. The attributes then follow from base values, level and growth, with the
 * caller's raise function applied once to each of them.
 */
#include "tables/hero/HeroAttributes.h"

#include "tables/hero/qyHeroQualityUpgradeTable.h"

EAttrType attackOf(const qyHeroRecord& hero) {
    return hero.attackType == EAttackType::Magic ? EAttrType::MagicAttack : EAttrType::PhysicAttack;
}

EAttrType unusedAttackOf(const qyHeroRecord& hero) {
    return hero.attackType == EAttackType::Magic ? EAttrType::PhysicAttack : EAttrType::MagicAttack;
}

HeroGrowth heroGrowth(const qyHeroRecord& hero, int quality, int star, bool isAwake) {
    const auto* phase = g_HeroQualityUpgradeTable.getRecord(hero.qualityUpId, quality);
    // Without a row for this quality no growth can be worked out, and an empty one is returned.
    if (!phase) return {};
    // The factors multiply: a phase of 1.2, a star growth of 1.5 and awakening make 1.2 * 1.5 *
    // 1.1 = 1.98, so a force growth of 10 becomes 19.8 a level.
    const double factor =
        phase->attrPhase * g_HeroTable.getHeroStarAttrGrow(hero.id, star) * (isAwake ? 1.1 : 1);
    return {hero.forceGrowth * factor, hero.intelligenceGrowth * factor, hero.tiliGrowth * factor};
}

Attributes heroAttributes(const qyHeroRecord& hero, int level, const HeroGrowth& growth,
                          const RaiseAttribute& raise) {
    // The base values are those of level 1, so a base of 100 with a growth of 20 gives 180 at
    // level 5. These three are raised first because the others are built on the raised values.
    const double force = raise(EAttrType::Force, hero.forceBase + growth.force * (level - 1));
    const double intelligence =
        raise(EAttrType::Intelligence, hero.intelligenceBase + growth.intelligence * (level - 1));
    const double tili = raise(EAttrType::Tili, hero.tiliBase + growth.tili * (level - 1));
    // The tag promises entries sorted by attribute and without duplicates, and the container
    // relies on it, so a new one must go in at its place in the enum's order. With force 100 and
    // tili 50, physical attack gains 2 * 100 + 50 = 250 over its base.
    Attributes attributes(boost::container::ordered_unique_range,
                          {
                              {EAttrType::Force, force},
                              {EAttrType::Intelligence, intelligence},
                              {EAttrType::Tili, tili},
                              {EAttrType::HP, hero.hpBase + tili},
                              {EAttrType::PhysicAttack, hero.physicAttackBase + 2 * force + tili},
                              {EAttrType::PhysicDefend, hero.physicDefendBase + force + tili},
                              {EAttrType::MagicAttack, hero.magicAttackBase + 2 * intelligence},
                              {EAttrType::MagicDefend, hero.magicDefendBase + intelligence},
                              {EAttrType::Violent, 50 + hero.violentBase},
                              {EAttrType::Tough, hero.toughBase},
                              {EAttrType::Hit, 950 + hero.hitBase},
                              {EAttrType::Dodge, hero.dodgeBase},
                              {EAttrType::PierceDamage, hero.pierceDamageBase},
                              {EAttrType::Block, hero.blockBase},
                          });
    for (auto& [attribute, value] : attributes) {
        // Force, intelligence and tili come before HP in the enum and were raised above; raising
        // them here would count their bonuses twice.
        if (attribute >= EAttrType::HP) value = raise(attribute, value);
    }
    return attributes;
}
