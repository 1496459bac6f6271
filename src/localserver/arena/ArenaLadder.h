#pragma once
#include "localserver/Note.h"
#include "protocol/records/ArenaInfo.h"

/// How the player stands, as the client is told.
extern const Note<ArenaInfo> kArena;

struct ArenaLadder {
    struct Offer {
        ToldId PlayerId;
        /// As it was told.
        int Rank = 0;
    };
    /// Opponents in a list.
    static constexpr std::size_t kOffered = 5;
    /// Whom the player may fight: the last lists, the latest first. A client may still show an earlier one.
    std::vector<Offer> Offers;
    /// The arena as earlier versions kept it for each player.
    std::vector<ToldId> Places;
};
BOOST_DESCRIBE_STRUCT(ArenaLadder::Offer, (), (PlayerId, Rank))
BOOST_DESCRIBE_STRUCT(ArenaLadder, (), (Offers, Places))
extern const Note<ArenaLadder> kArenaLadder;

/// Who looks at the arena for the first time takes the last place; a veteran has one further up.
void enterArena(Role& role);
void enterArena(Role& role, std::size_t place);

/// All player ids, the best first. There is one ladder for the whole server.
std::vector<ToldId> arenaPlaces(const Role& role);

/// 0 for who isn't in the arena.
int arenaRankOf(const Role& role, const ToldId& playerId);
/// Notes the rank that the player has now.
void takeArenaRank(Role& role);
/// The player takes the place of who stood higher, who gets the player's own.
void changePlaces(Role& role, const ToldId& beatenId);
/// The next of the cast further down overtakes the player.
void loseAPlace(Role& role);
/// Pays for all evenings since the last time, before the place changes.
void payArenaEvenings(Role& role);
