/*
 * Checks that each thing the player can raise alters at least one fight. The add functions collect
 * steps for techs, battle treasures, refining, gems and hero skills, and each step holds a
 * function that changes the Role it is given. For every step doAllStepsCount makes two copies of
 * the player, one at the step's starting point and one raised from there, and changesBattle sends
 * both against the same opponents. The first difference settles it; a step without one is printed
 * as being in vain.
 */
#include "programs/balance/Steps.h"

#include <fmt/format.h>

#include "battle/ECombatType.h"
#include "localserver/Cast.h"
#include "localserver/combat/Rival.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/god/Gods.h"
#include "localserver/hero/Heroes.h"
#include "localserver/hero/Recount.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/bag/EquipStrength.h"
#include "protocol/bag/recycle/RecycleRules.h"
#include "protocol/hero/GrowthRules.h"
#include "tables/bag/qyItemTable.h"
#include "tables/formation/FormationSlots.h"
#include "tables/god/qyGodBaseTable.h"
#include "tables/god/qyGodSkillTable.h"
#include "tables/hero/HeroAttributes.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/tech/qyTechTable.h"

namespace {

constexpr int kGridCells = 9;
/// Chances go by the per cent, which is eleven points at the last levels, and a level brings two.
constexpr int kLevels = 6;

// Looked for in a step's words to decide whom it is tried against. addSkills gives this text alone
// as the words, so hero skills are tried against players.
constexpr std::string_view kAgainstPlayers = "其他玩家";

/// Something that can be raised. The first call brings the player to where most raise it from.
struct Step {
    std::string name;
    /// What players read of it.
    std::string words;
    // Called with 0 first and then, for the raised copy, with 1 on the same role. It runs on
    // copies made after the step was built, so it may hold ids and indexes but no pointers into a
    // role.
    std::function<void(Role& role, int levelsMore)> take;

    /// Some attributes count only against heroes who strike critically and dodge by chance.
    bool isAgainstPlayers() const { return words.find(kAgainstPlayers) != std::string::npos; }
};

TechEntry& techOf(GameData& game, int id) {
    const auto known = std::ranges::find(game.TechList, id, &TechEntry::TechId);
    return known != game.TechList.end() ? *known : game.TechList.emplace_back(TechEntry{id, 0});
}

std::vector<HeroEntry*> fieldedHeroes(Role& role) {
    std::vector<int> ids;
    for (const auto& [slot, hero] : fighters(role.game)) ids.push_back(hero->id());
    std::vector<HeroEntry*> heroes;
    for (const int id : ids) heroes.push_back(ownedHero(role, id));
    return heroes;
}

/// They stand in the tech's formation, if it is one.
void standIn(GameData& game, int techId) {
    const FormationShape* shape = findFormationShape(techId);
    if (!shape) return;
    std::vector<int> heroes;
    for (const auto& [slot, hero] : fighters(game)) heroes.push_back(hero->id());
    // lineUp gets the whole formation, so the entries from 9 on, the places for supporters, are
    // saved here and put back below. The new layout mustn't be shorter than the old one, or the
    // copy would write past its end.
    const std::vector<int> before = game.Formation.Layout;
    lineUp(game, *shape, heroes);
    std::copy(before.begin() + kGridCells, before.end(), game.Formation.Layout.begin() + kGridCells);
}

/// Somebody who has nothing else to do stands on the tech's place for supporters, if it opens one.
void fillPlaceOf(GameData& game, const qyTechRecord& tech) {
    if (tech.type != ETechType::Parter) return;
    // attrType counts the places from 1, so 1 leads to entry 9, the first after the grid, and 3 to
    // entry 11.
    int& place = game.Formation.Layout[static_cast<std::size_t>(kGridCells + tech.bonuses[0].attrType - 1)];
    double best = 0;
    for (const HeroEntry& hero : game.HeroList) {
        if (hero.HeroBaseInfo.FV <= best || std::ranges::count(game.Formation.Layout, hero.id())) continue;
        best = hero.HeroBaseInfo.FV;
        place = hero.id();
    }
}

void addTechs(std::vector<Step>& steps, const Role& player) {
    for (const qyTechRecord& tech : g_TechTable.records()) {
        if (tech.type == ETechType::World || tech.unlockLvl > player.level()) continue;
        steps.push_back({tech.name.text, tech.description.text, [&tech](Role& role, int more) {
                             standIn(role.game, tech.id);
                             fillPlaceOf(role.game, tech);
                             // The level is set and not added to, whatever the player had: at
                             // player level 50 the first call gives 50 - 6 = 44 and the second 50
                             // - 6 + 6 = 50.
                             techOf(role.game, tech.id).Level = role.level() - kLevels + kLevels * more;
                         }});
    }
}

// Skill levels are kept once for all gods, while a god's record names the skill that belongs to an
// index. So each owned god is paired with each learned skill: two gods and three skills beyond the
// first make six steps.
void addTreasures(std::vector<Step>& steps, const Role& player) {
    for (const int god : player.game.GodInfo.GodList) {
        for (const GodInfo::Skill& skill : player.game.GodInfo.SkillList) {
            // The first is cast by the player, and only a battle that they play shows it.
            if (skill.Level <= 0 || skill.Index == 1) continue;
            const auto& record =
                g_GodSkillTable.getOrEmpty(g_GodBaseTable.getOrEmpty(god).skills[skill.Index - 1]);
            steps.push_back({fmt::format("{} {}", g_GodBaseTable.getOrEmpty(god).name.text, record.name.text),
                             record.desc.text, [god, index = skill.Index](Role& role, int more) {
                                 placeGod(role.game.GodInfo, god);
                                 // Reading by position needs the skill with Index 1 to stand first
                                 // in the list, 2 second and so on.
                                 role.game.GodInfo.SkillList[index - 1].Level += more;
                             }});
        }
    }
}

std::vector<EquipEntry*> refinedPieces(Role& role, EEquipType slot) {
    std::vector<EquipEntry*> pieces;
    for (HeroEntry* hero : fieldedHeroes(role)) {
        for (HeroEntry::Worn& worn : hero->EquipList)
            if (worn.EEquipType == slot && worn.Equip.Quality >= kLowestForRefining)
                pieces.push_back(&worn.Equip);
    }
    return pieces;
}

// The player comes by value because refinedPieces wants a role it can change. A slot gives one
// step for all its refined pieces together, named after the first, and the empty words send it to
// the campaign's fights. The lambda keeps the slot alone and finds the pieces anew in its own
// role.
void addPieces(std::vector<Step>& steps, Role player) {
    for (const EEquipType slot : kEquipSlots) {
        const std::vector<EquipEntry*> pieces = refinedPieces(player, slot);
        if (pieces.empty()) continue;
        steps.push_back({"refining of " + g_ItemTable.getOrEmpty(pieces.front()->TemplateId).name.text, "",
                         [slot](Role& role, int more) {
                             for (EquipEntry* piece : refinedPieces(role, slot)) {
                                 piece->CLevel += kLevels * more;
                                 recount(*piece);
                             }
                         }});
    }
}

/// One hole of each fighter gets such a gem.
void setGem(Role& role, int id) {
    const qyItemRecord& gem = g_ItemTable.getOrEmpty(id);
    for (HeroEntry* hero : fieldedHeroes(role)) {
        for (HeroEntry::Worn& worn : hero->EquipList) {
            // A gem in a hole of this shape is replaced, so the second call swaps the usual gem
            // for the better one instead of adding another.
            const auto hole =
                std::ranges::find(worn.Equip.GemList, gem.gemShape, &EquipEntry::Hole::GemShape);
            if (hole != worn.Equip.GemList.end())
                hole->TemplateId = id;
            else
                worn.Equip.GemList.push_back({id, gem.gemShape});
            recount(worn.Equip);
            // Leaving after the first worn piece keeps it to one hole for each hero; who wears
            // nothing gets no gem.
            break;
        }
    }
}

/// Whatever adds to fight value with its levels must show them. Some are for the fallen, and few fall in the
/// campaign.
void addSkills(std::vector<Step>& steps, Role player) {
    for (const HeroEntry* hero : fieldedHeroes(player)) {
        for (std::size_t place = 0; place < hero->SkillList.size(); ++place) {
            const auto& record = g_HeroSkillTable.getOrEmpty(hero->SkillList[place].SkillId);
            if (hero->SkillList[place].Level <= 1 || record.fvGrowth <= 0) continue;
            steps.push_back(
                {fmt::format("{} {}", g_HeroTable.getOrEmpty(hero->id()).name.text, record.name.text),
                 std::string(kAgainstPlayers), [id = hero->id(), place](Role& role, int more) {
                     // The base is level 1 and the raise goes up to the player's level, so the
                     // step tries the whole growth of the skill and not just its next level.
                     HeroEntry::Skill& skill = ownedHero(role, id)->SkillList[place];
                     skill.Level = more > 0 ? role.level() : 1;
                 }});
        }
    }
}

void addGems(std::vector<Step>& steps, const Role& player) {
    constexpr int kUsual = 3;
    // What raises an attack with which nobody strikes.
    const auto isOfNoUse = [&](EAttrType attribute) {
        return std::ranges::none_of(fighters(player.game), [&](const auto& each) {
            return attribute != unusedAttackOf(g_HeroTable.getOrEmpty(each.second->id()));
        });
    };
    for (const qyItemRecord& gem : g_ItemTable.records()) {
        if (gem.type != EItemType::Gem || gemLevelOf(gem.id) != kUsual ||
            isOfNoUse(gem.mainAttrList[0].AttrType))
            continue;
        // Gems are of one kind if the last three digits of their ids agree: 3005 and 4005 both
        // leave 5, so they pair up if their levels are 3 and 4.
        const auto better = std::ranges::find_if(g_ItemTable.records(), [&](const qyItemRecord& other) {
            return other.type == EItemType::Gem && gemLevelOf(other.id) == kUsual + 1 &&
                   other.id % 1000 == gem.id % 1000;
        });
        steps.push_back({gem.name.text, gem.description.text,
                         [ids = std::array{gem.id, better->id}](Role& role, int more) {
                             setGem(role, ids[static_cast<std::size_t>(more)]);
                         }});
    }
}

// The bouts matter for their opponents, as changesBattle puts its own formation into each record.
// The campaign's are the latest 30 first tries; a journey without tries gives no bouts, and then
// every campaign step counts as in vain.
std::vector<Bout> boutsOf(const Journey& journey, const Role& player, bool isAgainstPlayers) {
    constexpr std::size_t kOpponents = 30;
    std::vector<Bout> bouts;
    if (isAgainstPlayers) {
        // As in the contests they are a match for the player: who is far stronger is never evaded.
        for (const GameData* other : castLike(player.game, kOpponents))
            bouts.push_back({battleAgainst(player, Rival(*other, player.game.Formation.FV)),
                             {.combatType = COMBAT_TYPE_ARENA}});
    } else {
        for (const FirstTry& met : journey.tries() | std::views::reverse | std::views::take(kOpponents))
            bouts.push_back({met.record, {.combatType = COMBAT_TYPE_LEVEL}});
    }
    return bouts;
}

bool changesBattle(std::vector<Bout> bouts, const Role& before, const Role& after) {
    constexpr int kSeeds = 10;
    const auto own = [](const Role& role) { return battleAgainst(role, BattleInfo::Wave()).SelfFormation; };
    const auto first = own(before), second = own(after);
    for (int seed = 1; seed <= kSeeds; ++seed) {
        for (Bout& bout : bouts) {
            bout.record.RandomSeed = seed;
            // Both formations fight with one seed, so a different course comes from the formation
            // and not from the dice. With 30 bouts a step in vain costs 10 * 30 * 2 = 600 fights,
            // while one that counts can end after two.
            bout.record.SelfFormation = first;
            const BattleCourse course = fightOut(bout.record, bout.options);
            bout.record.SelfFormation = second;
            if (fightOut(bout.record, bout.options) != course) return true;
        }
    }
    return false;
}

}  // namespace

bool doAllStepsCount(Journey& journey) {
    const Role& player = journey.player().role();
    std::vector<Step> steps;
    addTechs(steps, player);
    addTreasures(steps, player);
    addPieces(steps, player);
    addGems(steps, player);
    addSkills(steps, player);
    int inVain = 0;
    for (const Step& step : steps) {
        const auto raised = [&](int more) {
            // A fresh copy for each call keeps the steps from piling up. The raised role takes the
            // base call too, so that both set out from the same place, and heroes are recounted
            // once all changes are in.
            Role role = player;
            step.take(role, 0);
            if (more > 0) step.take(role, more);
            recountHeroes(role);
            return role;
        };
        if (changesBattle(boutsOf(journey, player, step.isAgainstPlayers()), raised(0), raised(1))) continue;
        ++inVain;
        fmt::print("{} changes no battle\n", step.name);
    }
    fmt::print("level {}: {} of {} steps are in vain\n", player.level(), inVain, steps.size());
    return inVain == 0;
}
