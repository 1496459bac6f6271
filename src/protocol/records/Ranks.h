#pragma once
#include "base/data/Maybe.h"
#include "protocol/records/PlayerInfo.h"
#include "tables/rank/RankEnums.h"

/// Somebody's place in one of the server's rankings.
struct RankPlace {
    int Rank = 0;
    double RankValue = 0;
    /// Another value, or when they got so far.
    double ExtraValue = 0;
    /// By how many places they rose since yesterday. Servers leave it out for who is new.
    int RankChange = 0;
};
BOOST_DESCRIBE_STRUCT(RankPlace, (), (Rank, RankValue, ExtraValue, RankChange))

struct RankedEntry {
    RankPlace RankInfo;
    PlayerInfo PlayerBaseInfo;
};
BOOST_DESCRIBE_STRUCT(RankedEntry, (), (RankInfo, PlayerBaseInfo))

/// The same in the ranking of heroes.
struct RankedHero : RankPlace {
    PlayerInfo PlayerBaseInfo;
    /// A `HeroEntry`.
    Value HeroDetail;
};
BOOST_DESCRIBE_STRUCT(RankedHero, (RankPlace), (PlayerBaseInfo, HeroDetail))

/// A ranking of a newly opened server, and when it ends.
struct OpenServerRanking {
    ERankType RankType{};
    /// 1 once its awards are given.
    int State = 0;
    std::int64_t EndTm = 0;

    bool isSettled() const { return State == 1; }
};
struct OpenServerRankings {
    static constexpr const char* kToldAs = "ActivityOp";

    std::int64_t EndTm = 0;
    std::vector<OpenServerRanking> RankActList;
};
BOOST_DESCRIBE_STRUCT(OpenServerRanking, (), (RankType, State, EndTm))
BOOST_DESCRIBE_STRUCT(OpenServerRankings, (), (EndTm, RankActList))

/// How a ranking stands.
struct RankingTold {
    /// Of `RankedEntry`, or of legions.
    std::vector<Value> RankList;
    Maybe<RankPlace> SelfRankInfo;
    int State = 0;
    /// When it was drawn up, as it is shown.
    std::string RankTime;

    bool isSettled() const { return State == 1; }
};
BOOST_DESCRIBE_STRUCT(RankingTold, (), (RankList, SelfRankInfo, State, RankTime))

/// Of a ranking of players, as it was told.
inline std::vector<RankedEntry> rankedPlayers(const Value& ranking) {
    return readAs<std::vector<RankedEntry>>(ranking["RankList"]);
}
