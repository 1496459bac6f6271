#include "localserver/hero/Heroes.h"
#include "localserver/hero/Recount.h"
#include "tables/tech/qyTechTable.h"

namespace {

void addBonuses(const TechEntry& studied, AttributeGains& gains) {
    for (const qyTechRecord::Bonus& bonus : g_TechTable.getOrEmpty(studied.TechId).bonuses) {
        if (bonus.attrType != 0) gains.add(static_cast<EAttrType>(bonus.attrType), bonus.at(studied.Level));
    }
}

void addTeamTechs(const Role& role, const HeroEntry&, AttributeGains& gains) {
    for (const TechEntry& studied : role.game.TechList) {
        if (studied.Level > 0 && g_TechTable.getOrEmpty(studied.TechId).type == ETechType::Team)
            addBonuses(studied, gains);
    }
}

/// A hero on a support slot lends every fighter a share of its fight value.
void addSupport(const GameData& game, const TechEntry& studied, AttributeGains& gains) {
    using enum EAttrType;
    static const std::vector<EAttrType> kLent[] = {
        {PhysicAttack, MagicAttack}, {PhysicDefend, MagicDefend}, {HP}};
    const qyTechRecord::Bonus bonus = g_TechTable.getOrEmpty(studied.TechId).bonuses.number(1);
    const auto place = static_cast<std::size_t>(bonus.attrType - 1);
    const std::size_t slot = kLineUpSlots - std::size(kLent) + place;
    if (place >= std::size(kLent) || slot >= game.Formation.Layout.size()) return;
    const HeroEntry* supporter = game.HeroList.find(game.Formation.Layout[slot]);
    if (!supporter) return;
    for (const EAttrType attribute : kLent[place])
        gains.add(attribute, std::floor(supporter->HeroBaseInfo.FV * bonus.at(studied.Level)));
}

void addFormation(const GameData& game, AttributeGains& gains) {
    for (const TechEntry& studied : game.TechList) {
        if (studied.Level <= 0) continue;
        if (studied.TechId == game.Formation.TechId) addBonuses(studied, gains);
        if (g_TechTable.getOrEmpty(studied.TechId).type == ETechType::Parter)
            addSupport(game, studied, gains);
    }
}

const HeroStrength team{addTeamTechs};
const LineUpStrength formation{addFormation};

}  // namespace
