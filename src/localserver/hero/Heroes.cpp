#include "localserver/hero/Heroes.h"

#include "platform/Log.h"
#include "tables/formation/FormationSlots.h"
#include "tables/hero/HeroAttributes.h"
#include "tables/hero/qyFvAttrTable.h"
#include "tables/hero/qyHeroUpgradeTable.h"

namespace {

constexpr int kGridSlots = 9;

std::vector<HeroEntry::Skill> openSkills(const qyHeroRecord& hero, int quality) {
    std::vector<HeroEntry::Skill> skills;
    for (const auto& [skillId, skillLvl] : hero.skills) {
        const bool has = skillId > 0;
        const int slot = static_cast<int>(skills.size()) + 1;
        skills.push_back({slot, has ? skillId : -1, has && quality >= skillLvl ? 1 : 0});
    }
    return skills;
}

}  // namespace

HeroEntry newHero(int templateId, int level) { return grownHero(templateId, level, 0, 0); }

HeroEntry grownHero(int templateId, int level, int qualities, int stars) {
    HeroEntry hero;
    const qyHeroRecord* record = g_HeroTable.getRecord(templateId);
    if (!record) {
        platform::logWarning("There is no hero {}", templateId);
        return hero;
    }
    HeroEntry::Base& base = hero.HeroBaseInfo;
    base.TemplateId = templateId;
    base.Level = level;
    base.Quality = std::max({std::min(record->quality + qualities, record->qualityMax), record->quality, 1});
    base.Star = std::max({std::min(record->star + stars, record->startMax), record->star, 1});
    base.AvatarId = record->avatarId;
    hero.SkillList = openSkills(*record, base.Quality);
    hero.PartnerInfo.PartnerList = {0, 0, 0};
    recount(hero);
    return hero;
}

void recount(HeroEntry& hero) {
    HeroEntry::Base& base = hero.HeroBaseInfo;
    const qyHeroRecord* record = g_HeroTable.getRecord(base.TemplateId);
    if (!record) return;
    const HeroGrowth growth = heroGrowth(*record, base.Quality, base.Star, base.isAwake());
    double fightValue = 0;
    hero.HeroAttr.clear();
    for (const auto& [type, value] : heroAttributes(*record, base.Level, growth)) {
        hero.HeroAttr.push_back({type, EAttrAdditionType::Fixed, value});
        if (const auto* weight = g_FvAttrTable.getRecord(type)) fightValue += weight->value * value;
    }
    base.FV = std::floor(fightValue);
}

int addHeroExp(Role& role, int templateId, double exp) {
    const HeroEntry* owned = role.game.HeroList.find(templateId);
    if (!owned) return 0;
    HeroEntry hero = *owned;
    HeroEntry::Base& base = hero.HeroBaseInfo;
    const int before = base.Level;
    const auto after = g_HeroUpgradeTable.getLevelExpAfterAddExp(before, base.Exp, exp, role.level());
    base.Level = after.level;
    base.Exp = after.exp;
    recount(hero);
    role.game.HeroList.put(std::move(hero));
    return after.level - before;
}

std::map<int, const HeroEntry*> fighters(const GameData& game) {
    std::map<int, const HeroEntry*> found;
    const auto& layout = game.Formation.Layout;
    for (int slot = 1; slot <= std::min<int>(kGridSlots, std::ssize(layout)); ++slot) {
        if (const HeroEntry* hero = game.HeroList.find(layout[slot - 1])) found[slot] = hero;
    }
    return found;
}

void lineUp(GameData& game, const FormationShape& shape, const std::vector<int>& heroes) {
    game.Formation.TechId = shape.techId;
    game.Formation.Layout.assign(kLineUpSlots, 0);
    for (std::size_t i = 0; i < std::min(heroes.size(), shape.slots.size()); ++i)
        game.Formation.Layout[shape.slots[i] - 1] = heroes[i];
    recountLineUp(game);
}

void recountLineUp(GameData& game) {
    double total = 0;
    for (const auto& [slot, hero] : fighters(game)) total += hero->HeroBaseInfo.FV;
    game.Formation.FV = total;
    game.Formation.BestFV = std::max(total, game.Formation.BestFV);
}
