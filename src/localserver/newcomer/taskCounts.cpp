/*
 * Translates a task of the tables into something that can be counted. A task names an event and a
 * sub-event, with a second number that narrows it, and this leads either to a kind of deed or to a
 * figure worked out afresh from the player's heroes, techs, equipment and the like. Callers ask
 * stateCount first and turn to deedOf when it gives nothing.
 */
#include "localserver/newcomer/taskCounts.h"

#include "localserver/campaign/CampaignProgress.h"
#include "localserver/legion/Legion.h"
#include "localserver/world/WorldMap.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/tech/qyTechTable.h"

namespace {

using Task = qyNewerTaskRecord;

template <class Test>
std::int64_t countHeroes(const Role& role, Test test) {
    return std::ranges::count_if(role.game.HeroList, test);
}

std::int64_t chaptersPassed(const Role& role, ELevelType difficulty) {
    // Counts from chapter 1 up to the first whose last level isn't won: with 1, 2 and 4 won the
    // result is 2. The loop has no other bound, so isLevelWon must be false for what the table
    // gives beyond the last chapter.
    int chapter = 0;
    while (isLevelWon(role, g_ForceSetTable.getLastLevelId(chapter + 1), difficulty)) ++chapter;
    return chapter;
}

std::int64_t countTechs(const Role& role, int level, bool formations) {
    return std::ranges::count_if(role.game.TechList, [&](const TechEntry& tech) {
        // With formations set, only techs that the table marks as formations count. An id that the
        // table lacks is judged by an empty record.
        return tech.Level >= level && (!formations || g_TechTable.getOrEmpty(tech.TechId).isFormation());
    });
}

std::int64_t highestTech(const Role& role) {
    // Stays 0 for a player without techs.
    int highest = 0;
    for (const TechEntry& tech : role.game.TechList) highest = std::max(highest, tech.Level);
    return highest;
}

std::int64_t countEquipment(const Role& role, int level) {
    const auto isHigh = [level](const EquipEntry& equip) { return equip.Level >= level; };
    std::int64_t count = std::ranges::count_if(role.game.BagEquipList, isHigh);
    // Worn pieces are in the heroes' own lists, so the bag alone would miss them.
    for (const HeroEntry& hero : role.game.HeroList)
        count += std::ranges::count_if(hero.EquipList, isHigh, &HeroEntry::Worn::Equip);
    return count;
}

}  // namespace

/// By the event and its way; the second number of some tasks tells of what.
Deed deedOf(const Task& task) {
    // Keys are the event and sub-event, followed by the second number if it is above 0.
    static const std::map<std::string, Deed, std::less<>> counted = {
        {"Arena/Count", Deed::FightInArena},          {"Bar/Count", Deed::DrawInTavern},
        {"DailyTask/Count", Deed::FinishDailyTask},   {"Shop/Count", Deed::BuyInShop},
        {"Legion/DonateCount", Deed::DonateToLegion}, {"Bgz/Count", Deed::FightOnExpedition},
        {"Pata/TurnCount", Deed::TurnTowerCard},      {"World/TaskCount", Deed::FinishWorldTask},
        {"Resource/Consume/1", Deed::SpendGold},      {"Resource/Consume/3", Deed::SpendFood},
        {"Resource/Consume/4", Deed::SpendStamina},   {"Bar/TypeCount/1", Deed::DrawNormal},
        {"Bar/TypeCount/3", Deed::DrawInCountry},     {"Train/Count", Deed::FightTrial},
    };
    // Trials are numbered from 1 and mapped by offset, so 3 gives the second deed after
    // FightFirstTrial. This needs the trial deeds to stand in the enum one after another, in
    // order. Without a number the task falls through to the key "Train/Count".
    if (task.event == "Train" && task.param2 > 0)
        return static_cast<Deed>(static_cast<int>(Deed::FightFirstTrial) + task.param2 - 1);
    std::string key = task.event + "/" + task.subEvent;
    // Resource, Consume and 3 make "Resource/Consume/3", which is SpendFood. A number that the map
    // doesn't list finds nothing, even where the key without a number exists.
    if (task.param2 > 0) key += fmt::format("/{}", task.param2);
    const auto found = counted.find(key);
    return found == counted.end() ? Deed{} : found->second;
}

std::optional<std::int64_t> stateCount(const Role& role, const Task& task) {
    constexpr std::size_t kSlots = 6;
    // Met by being here at all, so it is constant.
    if (task.is("Player", "Login")) return 1;
    if (task.is("Player", "FV")) return static_cast<std::int64_t>(role.game.Formation.FV);
    if (task.is("GameLevel", "ForcePass")) return chaptersPassed(role, ELevelType{task.param2});
    // The comparison becomes 1 or 0, to be held against the task's wanted count.
    if (task.is("Legion", "Join")) return kLegion.of(role).LegionId != 0;
    if (task.is("Hero", "Level"))
        return countHeroes(role,
                           [&](const HeroEntry& hero) { return hero.HeroBaseInfo.Level >= task.param2; });
    if (task.is("Hero", "Quality"))
        return countHeroes(role,
                           [&](const HeroEntry& hero) { return hero.HeroBaseInfo.Quality >= task.param2; });
    if (task.is("Hero", "FullEquip"))
        return countHeroes(role, [](const HeroEntry& hero) { return hero.EquipList.size() >= kSlots; });
    if (task.is("Hero", "RarityCount"))
        return countHeroes(role, [](const HeroEntry& hero) {
            return g_HeroTable.getHeroRarity(hero.HeroBaseInfo.TemplateId) >=
                   static_cast<int>(ERarityType::S);
        });
    // Places with 0 or less hold no hero.
    if (task.is("Formation", "HeroCount"))
        return std::ranges::count_if(role.game.Formation.Layout, [](int hero) { return hero > 0; });
    if (task.is("Formation", "Count")) return countTechs(role, 1, true);
    if (task.is("Tech", "Level")) return highestTech(role);
    if (task.is("Equip", "Level")) return countEquipment(role, task.param2);
    if (task.is("World", "ResCount")) return std::ssize(kWorld.of(role).HoldNodeList);
    // Empty and not 0: a 0 would be taken for state that the player lacks, and the deeds would
    // never be counted.
    return {};
}
