#pragma once
#include "localserver/Hook.h"
#include "localserver/Role.h"

/// The people who have a role on this server, for services that reach beyond their own player. The cast isn't
/// among them.
class Players {
public:
    virtual ~Players() = default;

    /// Null for anybody else. What a service changes is kept or taken back together with its request. Who is
    /// away is found as they left.
    virtual Role* find(const ToldId& playerId) = 0;
    /// Who is connected, the request's own player included.
    virtual std::vector<Role*> online() = 0;
    virtual bool isOnline(const ToldId& playerId) const = 0;
    /// Everybody, connected or not, to look at: as they were when they were here last. Reads all roles, for
    /// what is done once in a server's life; lists have `shown`.
    virtual std::vector<const Role*> everybody() = 0;
    /// The ids of those whose names have that part, and no more than so many.
    virtual std::vector<ToldId> named(std::string_view part, int most) = 0;
    /// A page that the other people show of themselves (`OnShown`), by player id. Their roles aren't read for
    /// it.
    virtual std::vector<std::pair<ToldId, Value>> shown(std::string_view page) = 0;
    /// Nothing for who shows none.
    virtual Value shownBy(const ToldId& playerId, std::string_view page) = 0;
    /// A role that nobody plays. What all of them share is a `Note` on it, kept or taken back as those of
    /// everybody are: `kArenaPlaces.of(players.shared())`.
    virtual Role& shared() = 0;

    virtual bool isNameTaken(std::string_view /*name*/) { return false; }
    /// Whether the account could get lost: nobody can sign in to it by name yet.
    virtual bool isGuest(const ToldId& /*playerId*/) { return false; }

    /// What concerns all of them, such as what was said last. Forgotten when the server ends.
    Notebook common;
};

/// The game of anybody: of these people or of the cast. Null for nobody.
const GameData* findGame(Players& players, const ToldId& playerId);

/// What all others may read of a player, however many there are and whether they are connected or not: each
/// step sets pages by name. They are worked out when the role has changed, and kept beside it.
using OnShown = Hook<struct ShownMoment, const Role&, Value& /*pages*/>;

/// A player has come in. What is put into their `notices` follows the game login's answer.
using OnArrival = Hook<struct ArrivalMoment, Role&, Players&>;
