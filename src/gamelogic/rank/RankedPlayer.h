#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/HeroEntry.h"
#include "protocol/records/Ranks.h"
#include "tables/rank/RankEnums.h"

/// A player's place in the arena, by fight value or by the strongest hero. Each of these answers tells it in
/// a shape of its own.
struct RankedPlayer {
    PlayerInfo player;
    int rank = 0;
    double power = 0;
    /// By how many places they rose since yesterday; 0 where that isn't told.
    int change = 0;
    /// Nothing where the list doesn't tell it.
    std::optional<std::string> legion;
    /// The strongest hero, whole, in the list of heroes.
    Value hero;
    /// Whose face is shown: a hero or a look.
    int headId = 0;
    int level = 0;

    HeroEntry::Base heroBase() const { return readAs<HeroEntry>(hero).HeroBaseInfo; }
};

/// An entry of the list behind a tab.
RankedPlayer readRanked(const Value& entry, ERankTab tab);
/// The player's own place, made from what the client knows of its player.
RankedPlayer ownRank(ERankTab tab);

/// How far a player has come in the campaign, "12-3". The place's value counts ten thousand for every
/// chapter, and one for each of its levels that count.
std::string chapterLevelText(const RankPlace& place);

/// Tells more of whom the player tapped.
void lookAtRanked(const RankedPlayer& ranked);
/// The same by player id: shows the line-up, but nobody's own.
void lookAtPlayer(const ToldId& playerId);

/// Shows a rise or a fall in the template "change" of the ranking.
void showRankChange(Parts& row, int change);
