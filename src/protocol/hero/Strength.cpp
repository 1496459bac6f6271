/*
 * Turns a hero's record, level and gains into attributes, and attributes into a fight value.
 * AttributeGains collects amounts and shares for each attribute. attributesOf passes them to
 * heroAttributes as a callback that adjusts the values while they are worked out. The fightValueOf
 * overloads weigh fixed values by g_FvAttrTable; the one for a whole hero takes the stored
 * HeroAttr and doesn't work the attributes out anew.
 */
#include "protocol/hero/Strength.h"

#include "tables/hero/HeroAttributes.h"
#include "tables/hero/qyFvAttrTable.h"
#include "tables/hero/qyHeroSkillTable.h"

namespace {

/// With every level heroes gain more than they were born with. Hit points rise with the attacks, so that
/// battles of all levels last alike.
double worthOfGrowth(EAttrType attribute) {
    if (attribute == EAttrType::HP) return 20;
    // This goes by the order of the enum. Attributes before HP don't get here, because the caller
    // returns earlier for them.
    return attribute <= EAttrType::MagicDefend ? 3 : 1;
}

// Rounds down once, after summing: two attributes worth 10.6 each come to 21, not 20.
double worthWithout(EAttrType useless, const std::vector<AttributeValue>& attributes) {
    double sum = 0;
    for (const auto& [type, addition, value] : attributes) {
        if (addition == EAttrAdditionType::Fixed && type != useless)
            sum += g_FvAttrTable.getOrEmpty(type).value * value;
    }
    return std::floor(sum);
}

}  // namespace

// Whatever is not Fixed counts as a share.
void AttributeGains::add(const std::vector<AttributeValue>& attributes) {
    for (const auto& [type, addition, value] : attributes)
        addition == EAttrAdditionType::Fixed ? add(type, value) : addShare(type, value);
}

// Amounts go in before shares: 100 with an amount of 20 and a share of 0.1 becomes 132. Shares of
// one attribute are summed, not compounded, so two of 0.1 multiply by 1.2.
double AttributeGains::applied(EAttrType attribute, double value) const {
    if (const auto amount = amounts_.find(attribute); amount != amounts_.end()) value += amount->second;
    if (const auto share = shares_.find(attribute); share != shares_.end()) value *= 1 + share->second;
    return value;
}

// The lists are strung together without merging, so an attribute can appear more than once.
// Whoever reads the result has to sum up, as AttributeGains and the fight value do. Extras carry
// no addition type and count as fixed.
std::vector<AttributeValue> attributesOf(const EquipEntry& equip) {
    std::vector<AttributeValue> all = equip.AttrInfo.MAttr;
    std::ranges::copy(equip.AttrInfo.SAttr, std::back_inserter(all));
    for (const EquipEntry::GemBonus& gem : equip.AttrInfo.GemAttr)
        std::ranges::copy(gem.AttrList, std::back_inserter(all));
    for (const EquipEntry::Extra& extra : equip.ExtraAttribute)
        all.push_back({extra.AttrType, EAttrAdditionType::Fixed, extra.AttrValue});
    return all;
}

// born holds level 1 at the same quality and star, without gains, so the difference to it is what
// has grown since. Hit points of 500 at birth and 800 now become 500 + 300 * 20 = 6500, and only
// then do their own gains apply. Attributes before HP take their gains without this multiplier.
std::vector<AttributeValue> attributesOf(const HeroEntry::Base& hero, const AttributeGains& gains) {
    const qyHeroRecord& record = g_HeroTable.getOrEmpty(hero.TemplateId);
    const HeroGrowth growth = heroGrowth(record, hero.Quality, hero.Star, hero.isAwake());
    const auto born = heroAttributes(record, 1, growth);
    const auto raise = [&](EAttrType attribute, double value) {
        if (attribute < EAttrType::HP) return gains.applied(attribute, value);
        const double grown = (value - born.at(attribute)) * worthOfGrowth(attribute);
        return gains.applied(attribute, born.at(attribute) + grown);
    };
    std::vector<AttributeValue> attributes;
    for (const auto& [type, value] : heroAttributes(record, hero.Level, growth, raise))
        attributes.push_back({type, EAttrAdditionType::Fixed, value});
    return attributes;
}

// Nothing is left out as long as no attribute has the enum value 0.
double fightValueOf(const std::vector<AttributeValue>& attributes) {
    return worthWithout(EAttrType{}, attributes);
}

double fightValueOf(const std::vector<AttributeValue>& attributes, int heroId) {
    return worthWithout(unusedAttackOf(g_HeroTable.getOrEmpty(heroId)), attributes);
}

// The first level of a skill is free, and a level of 0 takes nothing away. Skills are rounded down
// apart from the attributes: a fvGrowth of 12.5 at level 4 adds 37.
double fightValueOf(const HeroEntry& hero) {
    double skills = 0;
    for (const HeroEntry::Skill& skill : hero.SkillList)
        skills += g_HeroSkillTable.getOrEmpty(skill.SkillId).fvGrowth * std::max(skill.Level - 1, 0);
    return fightValueOf(hero.HeroAttr, hero.id()) + std::floor(skills);
}
