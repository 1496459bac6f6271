/*
 * Tells which fates a hero has and whether a player fulfils them. Equipment fates are those chosen
 * in FateEquipList, whereas bonds between heroes come from the table and need no choice.
 */
#include "protocol/hero/Fates.h"

#include "protocol/hero/GrowthRules.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyHeroTable.h"

bool isFateMet(const qyFateRecord& fate, const GameData& game) {
    if (fate.fateType == EFateType::Hero) {
        // An id without a hero record counts as owned, so it can't keep the fate from being met.
        return std::ranges::all_of(
            fate.fateCondition, [&](int id) { return game.HeroList.find(id) || !g_HeroTable.getRecord(id); });
    }
    // The hero that the fate belongs to must be owned, and a single one of the pieces is enough.
    const HeroEntry* hero = game.HeroList.find(fate.templateId);
    return hero && std::ranges::any_of(fate.fateCondition, [&](int piece) { return wears(*hero, piece); });
}

int chosenFate(const HeroEntry& hero, EFateType kind) {
    const auto found = std::ranges::find(hero.FateEquipList, kind, &HeroEntry::Fate::EquipType);
    return found == hero.FateEquipList.end() ? 0 : found->FateId;
}

std::vector<const qyFateRecord*> fatesOf(const HeroEntry& hero) {
    std::vector<const qyFateRecord*> fates;
    for (const HeroEntry::Fate& chosen : hero.FateEquipList) {
        // A choice without a record, such as a FateId that left the table, is passed over.
        if (const qyFateRecord* fate = g_FateTable.getRecord(chosen.FateId)) fates.push_back(fate);
    }
    std::ranges::copy(g_FateTable.getHeroFateRecord(hero.id(), EFateType::Hero), std::back_inserter(fates));
    return fates;
}
