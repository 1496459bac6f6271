#pragma once
#include "base/data/Json.h"
#include "localserver/Role.h"
#include "localserver/hero/Recount.h"
#include "platform/Files.h"
#include "protocol/bag/EquipStrength.h"

/// Makes a new role somebody who has played for so many days, as `./run balance --players` kept them.
inline void growUp(Role& role, int days) {
    const BaseInfo fresh = role.game.BaseInfo;
    const std::string file = fmt::format("tests/gamelogic/players/day{}.json", days);
    role.game.storeAll(readJson(platform::readFile(file).value()).value());
    role.game.BaseInfo.PlayerId = fresh.PlayerId;
    role.game.BaseInfo.RoleName = fresh.RoleName;
    // Beyond all pieces that they have, or new ones would take the places of old ones.
    role.notes.LastEquipId = 1'000'000;

    std::vector<ToldId> bag;
    for (const EquipEntry& piece : role.game.BagEquipList) bag.push_back(piece.id());
    for (const ToldId& id : bag) recount(*role.game.BagEquipList.change(id));
    std::vector<int> heroes;
    for (const HeroEntry& hero : role.game.HeroList) heroes.push_back(hero.id());
    for (const int id : heroes)
        for (HeroEntry::Worn& worn : role.game.HeroList.change(id)->EquipList) recount(worn.Equip);
    recountHeroes(role);
}
