#pragma once
#include "localserver/Role.h"

/// How far somebody has come in something that is ranked, and since when.
struct Reached {
    double Value = 0;
    std::int64_t Since = 0;
};

/// What a ranking counts that ends: noted of every player at the end of each of their days, so that all are
/// held against how the others stood then, whoever comes back first. Stands in the feature's file:
///
///     const DayResults kSpins{"ArtifactWheel", [](const Role& role) { return Reached{spinsOf(role)}; }};
class DayResults {
public:
    DayResults(std::string what, Reached (*now)(const Role&));

    /// At the end of `day`. What was counted only before `firstDay` belongs to an earlier ranking.
    Reached of(const Role& person, std::int64_t day, std::int64_t firstDay = 0) const;

private:
    std::string what_;
    Reached (*now_)(const Role&);
};

/// The same for who has many of them, each with a name of its own: called as the day ends.
void keepResult(Role& role, const std::string& what, Reached now);
Reached resultOf(const Role& person, const std::string& what, Reached now, std::int64_t day,
                 std::int64_t firstDay = 0);
