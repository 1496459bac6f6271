/*
 * Flattens a role's belongings into one map from names to amounts, so that tests can compare or
 * check them without knowing the lists they come from. `isSound` judges a role by that map, while
 * `fillPurse` changes the game data itself.
 */
#pragma once
#include <map>
#include <string>

#include "localserver/Role.h"
#include "tables/common/Currency.h"
#include "tables/role/qyPlayerUpgradeTable.h"

/// What a player owns, counted, by names such as "Gold" and "item 2020301".
using Possessions = std::map<std::string, double>;

inline Possessions possessionsOf(const Role& role) {
    Possessions owned;
    // Amounts add up under one name: two pieces in the bag and one worn by a hero, all of the same
    // template, give 3.
    const auto add = [&owned](const std::string& thing, double count) { owned[thing] += count; };
    const GameData& game = role.game;
    for (const Currency& each : currencies()) {
        // Only currencies are left out at zero. Entries of the lists stay in with a count of 0,
        // which `isSound` relies on to find them.
        if (game.Wealth[each.type] != 0) add(std::string(each.wealth), game.Wealth[each.type]);
    }
    for (const ItemEntry& item : game.BagItemList) add(fmt::format("item {}", item.TemplateId), item.Count);
    for (const FragEntry& frag : game.HeroFragList)
        add(fmt::format("hero fragment {}", frag.TemplateId), frag.Count);
    for (const FragEntry& frag : game.EquipFragList)
        add(fmt::format("equipment fragment {}", frag.TemplateId), frag.Count);
    for (const EquipEntry& piece : game.BagEquipList)
        add(fmt::format("piece {}", piece.TemplateId), piece.Count);
    for (const HeroEntry& hero : game.HeroList) {
        add("hero", 1);
        for (const HeroEntry::Worn& worn : hero.EquipList)
            add(fmt::format("piece {}", worn.Equip.TemplateId), worn.Equip.Count);
    }
    return owned;
}

/// More of every currency, and of whatever items there are already.
inline void fillPurse(GameData& game) {
    constexpr double kMuch = 10'000'000;
    constexpr int kMany = 1000;
    for (const Currency& each : currencies())
        if (!each.wealth.empty()) game.Wealth.set(each.type, game.Wealth[each.type] + kMuch);
    // Taken as a copy, because `Role::add` is handed the very list that would otherwise be walked
    // through.
    const std::vector<ItemEntry> items(game.BagItemList.begin(), game.BagItemList.end());
    for (const ItemEntry& item : items) Role::add(game.BagItemList, item.TemplateId, kMany);
}

/// Nobody owns less than nothing, or nothing of a thing that is listed.
inline bool isSound(const Role& role) {
    return std::ranges::all_of(possessionsOf(role), [](const auto& thing) { return thing.second > 0; }) &&
           role.level() >= 1 && role.level() <= MAX_ROLE_LEVEL;
}
