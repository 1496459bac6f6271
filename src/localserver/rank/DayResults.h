#pragma once
#include "localserver/Players.h"

/// How far somebody has come in something that is ranked, and since when.
struct Reached {
    double Value = 0;
    std::int64_t Since = 0;
};

/// One of the people, or of the cast, in a ranking.
struct Place {
    ToldId playerId;
    Reached reached;
    const GameData* cast = nullptr;
};

/// What a ranking counts that ends: noted of every player at the end of each of their days, so that all are
/// held against how the others stood then, whoever comes back first. Stands in the feature's file:
///
///     const DayResults kSpins{"ArtifactWheel", [](const Role& role) { return Reached{spinsOf(role)}; }};
class DayResults {
public:
    DayResults(std::string what, Reached (*now)(const Role&));

    /// At the end of `day`, of the player and all other people. What was counted only before `firstDay`
    /// belongs to an earlier ranking.
    std::vector<Place> of(const Role& role, std::int64_t day, std::int64_t firstDay = 0) const;

private:
    std::string what_;
    Reached (*now_)(const Role&);
};

/// The same for who has many of them, each with a name of its own: `keepResult` is called as the day ends,
/// and `showResult` is a step of `OnShown`.
void keepResult(Role& role, const std::string& what, Reached now);
void showResult(const Role& role, const std::string& what, Reached now, Value& pages);
/// For what counts from a day on that is over: who came further then did so on all days since.
void raiseResults(Role& role, const std::string& what, std::int64_t day, Reached more);
std::vector<Place> peopleAt(std::int64_t day, const Role& role, const std::string& what, Reached now,
                            std::int64_t firstDay = 0);

/// The best first, and without who has 0; of equals it is who was there before. The same for whoever asks.
std::vector<Place> ranked(std::vector<Place> places);
/// With all of the cast among them, as far as they have come.
std::vector<Place> rankedWith(std::vector<Place> people, const std::vector<GameData>& cast,
                              const std::function<Reached(const GameData&)>& reachedBy);
/// 0 for who isn't in it.
int rankOf(const Role& role, const std::vector<Place>& places);
