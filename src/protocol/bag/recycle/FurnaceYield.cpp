/*
 * Works out what the furnace pays for fragments and for whole pieces. Fragments bring the worth of
 * a single one, found by hero rarity or item quality, times the size of the stack. A piece brings
 * soul by its own quality, part of its gold and its gems.
 */
#include "protocol/bag/recycle/FurnaceYield.h"

#include "protocol/hero/GrowthRules.h"
#include "tables/bag/qyEquipQualityTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/addAward.h"
#include "tables/hero/qyHeroFragTable.h"
#include "tables/hero/qyHeroTable.h"

using enum ECommonAwardType;

namespace {

/// Of the gold that went into a piece's levels.
constexpr double kShareReturned = 0.8;

int soulOfHeroFragment(int heroId) {
    return g_HeroFragTable.getHunyunNum(g_HeroTable.getOrEmpty(heroId).rarity).value_or(0);
}

int soulOfEquipFragment(int templateId) {
    return g_EquipQualityTable.getOrEmpty(g_ItemTable.getOrEmpty(templateId).quality).decomposeEquipFrag;
}

}  // namespace

Award yieldOfFragments(const Award& stack) {
    // Whatever isn't HeroFrag is taken for equipment fragments, so callers must pass no other
    // type.
    if (stack.awardType == HeroFrag) return {Soul, 0, soulOfHeroFragment(stack.awardId) * stack.awardCount};
    return {EquipSoul, 0, soulOfEquipFragment(stack.awardId) * stack.awardCount};
}

std::vector<Award> yieldOfPiece(const EquipEntry& piece) {
    double spent = 0;
    // Each cost is that of leaving a level: a piece at level 3 has paid for levels 1 and 2.
    for (int level = 1; level < piece.Level; ++level)
        spent += equipLevelCost(piece.TemplateId, level).value_or(0);
    std::vector<Award> yield{{EquipSoul, 0, g_EquipQualityTable.getOrEmpty(piece.Quality).decomposeEquip},
                             {Gold, 0, static_cast<int>(spent * kShareReturned)}};
    for (const EquipEntry::Hole& hole : piece.GemList) {
        if (hole.TemplateId > 0) addAward(yield, {Item, hole.TemplateId, 1});
    }
    // A piece at level 1 has cost no gold, and its entry of 0 goes here.
    std::erase_if(yield, [](const Award& award) { return award.awardCount <= 0; });
    return yield;
}
