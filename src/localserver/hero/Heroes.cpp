/*
 * Builds heroes from the tables, opens their skills, adds experience, and keeps the line-up's
 * formation and fight value. New heroes and grown ones share one path, grownHero, which fills the
 * entry in the order in which its parts depend on each other. Skill indices and formation slots
 * count from 1, while the vectors behind them count from 0, hence the + 1 and - 1 throughout.
 * Whoever changes the layout directly has to call recountLineUp afterwards, as lineUp does.
 */
#include "localserver/hero/Heroes.h"

#include "localserver/combat/SignedBattle.h"
#include "platform/Log.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Strength.h"
#include "tables/formation/FormationSlots.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyHeroQualityUpgradeTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyHeroUpgradeTable.h"

namespace {

constexpr int kGridSlots = 9;

// Every skill of the record gets an entry, with -1 for an empty place, so that Index keeps
// matching the place in the table. Level 0 means closed.
std::vector<HeroEntry::Skill> closedSkills(const qyHeroRecord& hero) {
    std::vector<HeroEntry::Skill> skills;
    for (const qyHeroRecord::Skill& skill : hero.skills)
        skills.push_back({static_cast<int>(skills.size()) + 1, skill.skillId > 0 ? skill.skillId : -1, 0});
    return skills;
}

/// Of each kind the one that opens first.
std::vector<HeroEntry::Fate> firstEquipFates(int templateId) {
    std::vector<HeroEntry::Fate> chosen;
    for (const EFateType kind : {EFateType::Weapon, EFateType::Armor}) {
        const auto fates = g_FateTable.getHeroFateRecord(templateId, kind);
        if (!fates.empty()) chosen.push_back({kind, fates.front()->id});
    }
    return chosen;
}

/// The formation on each of whose cells a hero stands, studied or not; 0 for none.
int formationOf(const std::vector<int>& layout) {
    // A layout shorter than the slot counts as an empty cell, which also keeps the index in range.
    const auto isTaken = [&](int slot) { return slot <= std::ssize(layout) && layout[slot - 1] != 0; };
    const auto found = std::ranges::find_if(FormationSlots, [&](const FormationShape& shape) {
        return std::ranges::all_of(shape.slots, isTaken);
    });
    return found == FormationSlots.end() ? 0 : found->techId;
}

}  // namespace

HeroEntry newHero(int templateId, int level) { return grownHero(templateId, level, 0, 0); }

HeroEntry grownHero(int templateId, int level, int qualities, int stars) {
    HeroEntry hero;
    const qyHeroRecord* record = g_HeroTable.getRecord(templateId);
    if (!record) {
        // The entry comes back without an id, which is how callers can tell that the hero is
        // unknown.
        platform::logWarning("There is no hero {}", templateId);
        return hero;
    }
    HeroEntry::Base& base = hero.HeroBaseInfo;
    base.TemplateId = templateId;
    base.Level = level;
    // Growth stops at the record's maximum but never falls below the starting value or 1. Starting
    // at 2 with 5 qualities more and a maximum of 6 gives min(7, 6) = 6.
    base.Quality = std::max({std::min(record->quality + qualities, record->qualityMax), record->quality, 1});
    base.Star = std::max({std::min(record->star + stars, record->startMax), record->star, 1});
    base.AvatarId = record->avatarId;
    hero.SkillList = closedSkills(*record);
    // Needs both the quality and the skill list set above, since it compares one with the other.
    openSkills(hero);
    hero.FateEquipList = firstEquipFates(templateId);
    hero.PartnerInfo.PartnerList.resize(kPartnerPlaces);
    hero.WashInfo.Level = 1;
    for (const EAttrType attribute : kMainAttributes) hero.WashInfo.MAttr.push_back({attribute});
    // Attributes come before the fight value, which is worked out from the finished entry.
    hero.HeroAttr = attributesOf(base);
    base.FV = fightValueOf(hero);
    return hero;
}

int qualityAt(int templateId, int level) {
    const qyHeroRecord& hero = g_HeroTable.getOrEmpty(templateId);
    int quality = hero.quality;
    // Applies the level rule of raiseQuality step by step. If leaving quality 1 takes level 10 and
    // leaving 2 takes level 20, a hero that starts at 1 has quality 2 at level 15.
    while (quality < hero.qualityMax &&
           g_HeroQualityUpgradeTable.getOrEmpty(hero.qualityUpId, quality).heroLvl <= level)
        ++quality;
    return quality;
}

void openSkills(HeroEntry& hero) {
    for (HeroEntry::Skill& skill : hero.SkillList) {
        const int quality = g_HeroTable.getHeroSkillLockLevel(hero.id(), skill.Index);
        // The max opens a closed skill at 1 and leaves a raised one at its level, so this may be
        // called again at any time.
        if (skill.SkillId > 0 && hero.HeroBaseInfo.Quality >= quality) skill.Level = std::max(skill.Level, 1);
    }
}

HeroEntry* ownedHero(Role& role, int templateId) { return role.game.HeroList.change(templateId); }

int addHeroExp(Role& role, int templateId, double exp) {
    HeroEntry* hero = ownedHero(role, templateId);
    if (!hero) return 0;
    HeroEntry::Base& base = hero->HeroBaseInfo;
    const auto after = g_HeroUpgradeTable.getLevelExpAfterAddExp(base.Level, base.Exp, exp, role.level());
    base.Exp = after.exp;
    // The exchange stores the new level and yields the old one: from 12 to 15 the answer is 3.
    return after.level - std::exchange(base.Level, after.level);
}

std::map<int, const HeroEntry*> fighters(const GameData& game) {
    std::map<int, const HeroEntry*> found;
    const auto& layout = game.Formation.Layout;
    for (int slot = 1; slot <= std::min<int>(kGridSlots, std::ssize(layout)); ++slot) {
        // Empty cells and ids that aren't owned are left out. The pointers lead into the game's
        // HeroList, so they shouldn't be kept across changes to it.
        if (const HeroEntry* hero = game.HeroList.find(layout[slot - 1])) found[slot] = hero;
    }
    return found;
}

void lineUp(GameData& game, const FormationShape& shape, const std::vector<int>& heroes) {
    // Clears the partners' cells as well as the grid. Heroes beyond the cells of the shape are
    // dropped, and cells beyond the heroes stay 0.
    game.Formation.Layout.assign(kLineUpSlots, 0);
    for (std::size_t i = 0; i < std::min(heroes.size(), shape.slots.size()); ++i)
        game.Formation.Layout[shape.slots[i] - 1] = heroes[i];
    recountLineUp(game);
}

void recountLineUp(GameData& game) {
    // Set before the fight values are added up, so that waveOf is given the game with its present
    // formation.
    game.Formation.TechId = formationOf(game.Formation.Layout);
    double total = 0;
    for (const BattleInfo::Hero& fighter : waveOf(game).HeroList) total += fighter.HeroBaseInfo.FV;
    game.Formation.FV = total;
    // Only ever rises, even when a weaker line-up replaces the best one.
    game.Formation.BestFV = std::max(total, game.Formation.BestFV);
}
