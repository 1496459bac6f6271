#pragma once
#include "localserver/Note.h"
#include "protocol/records/ArenaInfo.h"

/// How the player stands, as the client is told.
inline const Note<ArenaInfo> kArena{"SelfArenaInfo", Told::AtLogin};

/// The arena as this player has left it. Their fights move the others, and the nights.
struct ArenaLadder {
    /// Player ids, the best first; empty until the player enters.
    std::vector<std::int64_t> Places;
    /// Whom the player may fight now.
    std::vector<std::int64_t> Offered;
};
BOOST_DESCRIBE_STRUCT(ArenaLadder, (), (Places, Offered))
inline const Note<ArenaLadder> kArenaLadder{"ArenaLadder"};

/// Who looks at the arena for the first time takes the last place; a veteran has one further up.
void enterArena(Role& role);
void enterArena(Role& role, std::size_t place);

/// The other people who fight here have a place in it too, at first where they stand by themselves.
void letPeopleIn(Role& role);

/// All player ids, the best first; without the player before they have entered.
std::vector<std::int64_t> arenaPlaces(const Role& role);

/// 0 for who isn't in the arena.
int arenaRankOf(const Role& role, std::int64_t playerId);
/// The player takes the place of who stood higher, who gets the player's own.
void changePlaces(Role& role, std::int64_t beatenId);
/// The other way round, when another of the people has won.
void giveWayTo(Role& role, std::int64_t winnerId);
/// The next one further down overtakes the player.
void loseAPlace(Role& role);
