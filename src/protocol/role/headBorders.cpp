/*
 * Decides whether a player has earned a frame around the portrait. A table pairs frame ids with a
 * measuring function and a threshold; the lookup runs that function and compares its number with
 * the threshold. The functions read either the player's own data or the deeds that the caller
 * passes in, and nothing here keeps state. They share one signature, used or not, so that the
 * table can hold them as plain pointers.
 */
#include "protocol/role/headBorders.h"

#include "base/util/Durations.h"
#include "protocol/city/isOpen.h"
#include "tables/hero/qyHeroTable.h"

namespace {

int vipLevel(const GameData& player, const BorderDeeds&) { return player.BaseInfo.VipLevel; }
int level(const GameData& player, const BorderDeeds&) { return player.BaseInfo.Level; }
int firstPackState(const GameData& player, const BorderDeeds&) {
    return player["VipInfo"]["NovicePack"][0]["State"].integer();
}
int heroes(const GameData& player, const BorderDeeds&) { return static_cast<int>(player.HeroList.size()); }

int fullStarHeroes(const GameData& player, const BorderDeeds&) {
    constexpr int kFullStar = 8;
    return static_cast<int>(std::ranges::count_if(
        player.HeroList, [](const HeroEntry& hero) { return hero.HeroBaseInfo.Star >= kFullStar; }));
}

// Counts only heroes with a table record that belongs to the country and has heroBookShow 1; an
// unknown id is skipped, not an error.
template <ECountryType Country>
int heroesOf(const GameData& player, const BorderDeeds&) {
    return static_cast<int>(std::ranges::count_if(player.HeroList, [](const HeroEntry& hero) {
        const auto* record = g_HeroTable.getRecord(hero.id());
        return record && record->country == Country && record->heroBookShow == 1;
    }));
}

// Turns won or not into 1 or 0, so its rows in the table ask for at least 1.
template <int Chapter>
int nightmareWon(const GameData& player, const BorderDeeds&) {
    return isChapterWon(player, Chapter, ELevelType::Nightmare);
}

int friends(const GameData&, const BorderDeeds& deeds) { return deeds.friends; }
int towerLayer(const GameData&, const BorderDeeds& deeds) { return deeds.towerLayer; }

int borderTokens(const GameData& player, const BorderDeeds&) {
    constexpr int kToken = 2063801;
    const ItemEntry* tokens = player.BagItemList.find(kToken);
    return tokens ? tokens->Count : 0;
}

int daysPlayed(const GameData& player, const BorderDeeds& deeds) {
    const Value& created = player["CreateTime"];
    // A player without a creation time counts as new, with 0 days, so the frame for 100 days stays
    // locked.
    return created.isNothing() ? 0 : Value((deeds.now - created.number()) / kDay).integer();
}

// A row is met from `atLeast` on: with 80 heroes frame 26 is earned, with 79 it isn't. Ids must
// stay unique, as the lookup takes the first match.
struct Condition {
    int borderId;
    int (*reached)(const GameData& player, const BorderDeeds& deeds);
    int atLeast;
};
using enum ECountryType;
// clang-format off
const Condition kConditions[] = {
    {1, vipLevel, 15}, {2, vipLevel, 13}, {3, vipLevel, 10},
    {4, firstPackState, 1},
    {5, heroesOf<Wei>, 15}, {6, heroesOf<Shu>, 15}, {7, heroesOf<Wu>, 15}, {8, heroesOf<Qun>, 15},
    {9, fullStarHeroes, 10}, {10, fullStarHeroes, 20}, {20, fullStarHeroes, 5}, {21, fullStarHeroes, 15},
    {11, level, 20}, {12, level, 40}, {13, level, 60}, {14, level, 80}, {15, level, 100},
    {16, nightmareWon<10>, 1}, {17, nightmareWon<20>, 1}, {18, nightmareWon<30>, 1}, {19, nightmareWon<36>, 1},
    {22, heroes, 20}, {23, heroes, 40}, {24, heroes, 60}, {26, heroes, 80},
    {25, daysPlayed, 100},
    {27, friends, 40},
    {28, towerLayer, 100},
    {29, borderTokens, 1},
};
// clang-format on

}  // namespace

bool isHeadBorderEarned(int borderId, const GameData& player, const BorderDeeds& deeds) {
    const auto condition = std::ranges::find(kConditions, borderId, &Condition::borderId);
    return condition == std::end(kConditions) || condition->reached(player, deeds) >= condition->atLeast;
}
