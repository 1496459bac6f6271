#pragma once
#include "base/data/Described.h"
#include "base/data/Maybe.h"
#include "protocol/records/PlayerInfo.h"
#include "tables/common/Award.h"

/// The artifact wheel as it stands: ActivityAct.ArtifactWheel.
struct ArtifactWheel {
    struct Slot {
        /// The slot's number in the pool, from 1.
        int Index = 0;
        /// 1 when it has been won since the awards last changed.
        int State = 0;
        Award AwardItem;

        bool isWon() const { return State == 1; }
    };
    std::vector<Slot> SlotList;
    /// The player's spins, and the scores whose boxes were opened for them.
    int RunCount = 0;
    std::vector<int> ScoreRecord;
    std::int64_t StartTm = 0;
    std::int64_t EndTm = 0;

    bool hasOpened(int score) const { return std::ranges::count(ScoreRecord, score) > 0; }
};
BOOST_DESCRIBE_STRUCT(ArtifactWheel::Slot, (), (Index, State, AwardItem))
BOOST_DESCRIBE_STRUCT(ArtifactWheel, (), (SlotList, RunCount, ScoreRecord, StartTm, EndTm))

/// The players of all servers who have spun most.
struct ArtifactWheelRanking {
    struct Spinner {
        int Rank = 0;
        double RunCount = 0;
        int ServerId = 0;
        PlayerInfo PlayerBaseInfo;
    };
    struct Own {
        int Rank = 0;
        double RunCount = 0;
    };
    std::vector<Spinner> RankList;
    Maybe<Own> SelfRank;
};
BOOST_DESCRIBE_STRUCT(ArtifactWheelRanking::Spinner, (), (Rank, RunCount, ServerId, PlayerBaseInfo))
BOOST_DESCRIBE_STRUCT(ArtifactWheelRanking::Own, (), (Rank, RunCount))
BOOST_DESCRIBE_STRUCT(ArtifactWheelRanking, (), (RankList, SelfRank))
