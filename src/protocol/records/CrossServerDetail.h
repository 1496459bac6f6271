#pragma once
#include "base/data/Maybe.h"
#include "protocol/records/HeroEntry.h"
#include "protocol/records/PlayerInfo.h"
#include "tables/crossserver/CrossServerEnums.h"

/// The contest between the players of several servers: its season, and whether the player may worship today.
struct CrossServerBaseInfo {
    static constexpr const char* kToldAs = "CrossServerBaseInfo";

    struct Season {
        ECrossServerState State{};
        std::int64_t StartTm = 0, EndTm = 0;

        bool isOpen() const { return State != ECrossServerState::Unopen; }
    };
    Maybe<Season> BaseStateInfo;
    /// How often they have.
    int Worship = 0;
};
BOOST_DESCRIBE_STRUCT(CrossServerBaseInfo::Season, (), (State, StartTm, EndTm))
BOOST_DESCRIBE_STRUCT(CrossServerBaseInfo, (), (BaseStateInfo, Worship))

/// What somebody has achieved in the contest.
struct ContestAchievements {
    int OfficeId = 0;
    int OfficeQuality = 0;
    /// Of this season, and of all.
    int BestOfficeId = 0;
    int HistoryBestOfficeId = 0;
    /// 0 off the ladder.
    int LadderRank = 0;
    int FightCount = 0;
    int FightWinCount = 0;

    /// Victories of a hundred fights.
    double percentWon() const { return FightCount > 0 ? 100.0 * FightWinCount / FightCount : 0; }
};
BOOST_DESCRIBE_STRUCT(ContestAchievements, (),
                      (OfficeId, OfficeQuality, BestOfficeId, HistoryBestOfficeId, LadderRank, FightCount,
                       FightWinCount))

/// Somebody who takes part. Either half may be untold.
struct Contestant {
    int Rank = 0;
    Maybe<PlayerInfo> PlayerBaseInfo;
    Maybe<ContestAchievements> PlayerAchieveInfo;
    std::vector<HeroEntry::Base> PlayerHeroList;
};
BOOST_DESCRIBE_STRUCT(Contestant, (), (Rank, PlayerBaseInfo, PlayerAchieveInfo, PlayerHeroList))

struct ContestLadder {
    Maybe<std::vector<Contestant>> LadderList;
};
struct ContestBest {
    /// Of contestants, as `WorshipWnd` shows them.
    Value RankList;
    /// How often the player has worshipped today.
    int WorshipCount = 0;
    /// The seasons that are over, the oldest first.
    std::vector<ToldId> HistoryIdList;
};
struct ContestHistory {
    std::vector<Contestant> HistoryRankList;
};
BOOST_DESCRIBE_STRUCT(ContestLadder, (), (LadderList))
BOOST_DESCRIBE_STRUCT(ContestBest, (), (RankList, WorshipCount, HistoryIdList))
BOOST_DESCRIBE_STRUCT(ContestHistory, (), (HistoryRankList))

/// How a player stands in the contest between servers.
struct CrossServerDetail {
    struct Base {
        ECrossServerFightType FightType = ECrossServerFightType::Match;
        // Challenges of an opponent on offer: done and allowed today.
        int CombatNum = 0;
        int CombatMaxNum = 0;
        int CombatBuyNum = 0;
        int CombatBuyCost = 0;
        // Matches at hand, and when the next one comes back; 0 for none on its way.
        int MatchNum = 0;
        int MatchMaxNum = 0;
        std::int64_t MatchRecoverTm = 0;
        // Fights on the ladder at hand, and from when on.
        int LadderNum = 0;
        int LadderMaxNum = 0;
        std::int64_t LadderFightTm = 0;
        int LadderResetNum = 0;
        /// 0 when no more resets can be bought.
        int LadderBuyCost = 0;
        /// The five fights of the present race for the next grade.
        std::vector<ECrossServerDanRaceState> DanRaceList;

        int challengesLeft() const { return std::max(CombatMaxNum - CombatNum, 0); }
        /// Of the race, counted from 1.
        int nextRaceFight() const {
            const auto next = std::ranges::find(DanRaceList, ECrossServerDanRaceState::None);
            return static_cast<int>(next - DanRaceList.begin()) + 1;
        }
    };
    struct Achievements : ContestAchievements {
        int Score = 0;
        int DanGrading = 1;

        /// Only a few places above their own may the player attack. Who isn't on the ladder stands right
        /// below its last place.
        bool mayAttack(int rank, int lastPlace) const {
            constexpr int kReach = 5;
            const int own = LadderRank > 0 ? LadderRank : lastPlace + 1;
            return rank > 0 && rank < own && rank >= own - kReach;
        }
    };

    Base SelfBaseInfo;
    Achievements SelfAchieveInfo;
};
BOOST_DESCRIBE_STRUCT(CrossServerDetail::Base, (),
                      (FightType, CombatNum, CombatMaxNum, CombatBuyNum, CombatBuyCost, MatchNum, MatchMaxNum,
                       MatchRecoverTm, LadderNum, LadderMaxNum, LadderFightTm, LadderResetNum, LadderBuyCost,
                       DanRaceList))
BOOST_DESCRIBE_STRUCT(CrossServerDetail::Achievements, (ContestAchievements), (Score, DanGrading))
BOOST_DESCRIBE_STRUCT(CrossServerDetail, (), (SelfBaseInfo, SelfAchieveInfo))
