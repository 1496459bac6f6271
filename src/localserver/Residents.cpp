#include "localserver/Residents.h"

#include "localserver/Cast.h"

std::vector<Resident> residents(const Role& own) {
    std::vector<Resident> all{{&own.game, &own}};
    const auto people = own.server ? own.server->everybody() : std::vector<const Role*>();
    for (const Role* person : people) {
        if (person != &own && !person->game.BaseInfo.RoleName.empty()) all.push_back({&person->game, person});
    }
    for (const GameData& other : cast()) all.push_back({&other});
    return all;
}

Resident findResident(Players& players, std::int64_t playerId) {
    if (const GameData* other = findInCast(playerId)) return {other};
    const Role* person = players.find(playerId);
    return person ? Resident{&person->game, person} : Resident();
}

std::vector<Resident> residentsEverywhere(const Role& own) {
    std::vector<Resident> all = residents(own);
    for (const GameData& other : castAbroad()) all.push_back({&other});
    return all;
}
