#pragma once
#include "base/data/Maybe.h"
#include "protocol/records/LegionPeople.h"
#include "tables/common/ClaimState.h"
#include "tables/legionwar/LegionWarEnums.h"

// The war between the legions, in which two forces fight for the points of a map. Times are the server's, in
// seconds. Lists with an entry for each force have the red one first.

/// The forces, named by their home points.
constexpr int kRedForce = 1101, kBlueForce = 2101;

/// Its calendar, and the side of the player's legion.
struct LegionWarBaseInfo {
    static constexpr const char* kToldAs = "LegionWarBaseInfo";

    ELegionWarState State{};
    std::int64_t ApplyStartTm = 0, ApplyEndTm = 0;
    std::int64_t FightStartTm = 0, FightEndTm = 0;
    /// 0 while the legion has none.
    int ApplyForceId = 0;

    bool hasSide() const { return ApplyForceId != 0; }
    /// The last war has a result, and nobody applies for the next one yet.
    bool isOver() const { return State == ELegionWarState::EndWar || State == ELegionWarState::Normal; }
};
BOOST_DESCRIBE_STRUCT(LegionWarBaseInfo, (),
                      (State, ApplyStartTm, ApplyEndTm, FightStartTm, FightEndTm, ApplyForceId))

/// How the player stands in it.
struct WarSelfInfo {
    /// Merit.
    int DKP = 0;
    int AttackNum = 0, AttackMaxNum = 0;
    int ActionPower = 0, ActionPowerMax = 0;
    int ResGainNum = 0, ResGainMaxNum = 0;
    /// When the player may gather again, and when another time to do so comes back.
    std::int64_t ResGainNextTm = 0, ResGainRecoverTm = 0;
    /// The player is at `ToPoint` from `ArriveTm` on.
    int FromPoint = 0, ToPoint = 0;
    std::int64_t ArriveTm = 0;
    /// Rests at home until then; 0 for no rest.
    std::int64_t BackCityTm = 0;

    bool isMarching(double now) const { return static_cast<double>(ArriveTm) > now; }
    bool isAt(int pointId, double now) const { return ToPoint == pointId && !isMarching(now); }
    bool isResting(double now) const { return static_cast<double>(BackCityTm) > now; }
};
BOOST_DESCRIBE_STRUCT(WarSelfInfo, (),
                      (DKP, AttackNum, AttackMaxNum, ActionPower, ActionPowerMax, ResGainNum, ResGainMaxNum,
                       ResGainNextTm, ResGainRecoverTm, FromPoint, ToPoint, ArriveTm, BackCityTm))

/// Where and by whom the player was beaten, until they set out for home.
struct WarDefeat {
    int PointId = 0;
    std::string RoleName;

    bool operator==(const WarDefeat&) const = default;
};
BOOST_DESCRIBE_STRUCT(WarDefeat, (), (PointId, RoleName))

/// What helps a force, for a while.
struct WarBuff {
    int BuffId = 0;
    std::int64_t ExpireTm = 0;

    bool works(double now) const { return static_cast<double>(ExpireTm) > now; }
};
BOOST_DESCRIBE_STRUCT(WarBuff, (), (BuffId, ExpireTm))

struct WarAchievement {
    int AchieveId = 0;
    int Reach = 0, Target = 0;
    ClaimState State{};
};
BOOST_DESCRIBE_STRUCT(WarAchievement, (), (AchieveId, Reach, Target, State))

/// All that is the player's own.
struct LegionWarDetail {
    struct Self : WarSelfInfo {
        /// The merit of the whole legion.
        int LegionDKP = 0;
    };
    /// Nothing for who only looks on.
    Maybe<Self> LegionWarSelfInfo;
    std::vector<WarBuff> BuffList;
    std::vector<WarAchievement> AchieveList;
    /// Where the leaders want everybody to go.
    int MarkPoint = 0;
    WarDefeat BeBackInfo;

    /// All zeros for who only looks on.
    Self own() const { return LegionWarSelfInfo ? *LegionWarSelfInfo : Self(); }
};
BOOST_DESCRIBE_STRUCT(LegionWarDetail::Self, (WarSelfInfo), (LegionDKP))
BOOST_DESCRIBE_STRUCT(LegionWarDetail, (), (LegionWarSelfInfo, BuffList, AchieveList, MarkPoint, BeBackInfo))

/// A point of the map, and how far each force has taken it.
struct WarPoint {
    struct Force {
        int PlayerCount = 0;
        /// A share of 1.
        double OccupyPercent = 0;
    };
    int PointId = 0;
    EWarPointType PointType{};
    /// 0 while nobody holds it.
    int OccupyForceId = 0;
    std::vector<Force> PointForceList;

    Force of(int forceId) const {
        const std::size_t place = forceId == kRedForce ? 0 : 1;
        return place < PointForceList.size() ? PointForceList[place] : Force();
    }
};
BOOST_DESCRIBE_STRUCT(WarPoint::Force, (), (PlayerCount, OccupyPercent))
BOOST_DESCRIBE_STRUCT(WarPoint, (), (PointId, PointType, OccupyForceId, PointForceList))

struct WarBossInfo {
    int PointId = 0;
    int BossId = 0;
    ELegionWarBossState BossState{};
    double HpPercent = 0;
    /// What its death brings.
    int BuffId = 0;
    /// The merit that the player has won with it.
    int TotalDKP = 0;

    bool isHere() const { return BossState == ELegionWarBossState::Coming; }
};
BOOST_DESCRIBE_STRUCT(WarBossInfo, (), (PointId, BossId, BossState, HpPercent, BuffId, TotalDKP))

struct LegionWarMapInfo {
    struct Score {
        double ScoreCount = 0;
        /// What a second adds.
        double ScoreSpeed = 0;
    };
    std::vector<Score> ForceScoreList;
    std::vector<WarPoint> PointBaseList;
    std::vector<WarBossInfo> BossList;

    Score of(int forceId) const {
        const std::size_t place = forceId == kRedForce ? 0 : 1;
        return place < ForceScoreList.size() ? ForceScoreList[place] : Score();
    }
};
BOOST_DESCRIBE_STRUCT(LegionWarMapInfo::Score, (), (ScoreCount, ScoreSpeed))
BOOST_DESCRIBE_STRUCT(LegionWarMapInfo, (), (ForceScoreList, PointBaseList, BossList))

/// What a look at a point tells.
struct WarPointTips {
    struct Paces {
        ELegionWarPointState PointState{};
        /// In a second: the share that is taken, and the score that it gives.
        double OccupySpeed = 0, ScoreSpeed = 0;
        /// How many times as much as usual is gathered there.
        double ResGainSpeed = 0;
    };
    WarPoint PointBaseInfo;
    Maybe<Paces> PointStateInfo;
};
BOOST_DESCRIBE_STRUCT(WarPointTips::Paces, (), (PointState, OccupySpeed, ScoreSpeed, ResGainSpeed))
BOOST_DESCRIBE_STRUCT(WarPointTips, (), (PointBaseInfo, PointStateInfo))

/// Who is at the player's point, and who fights whom.
struct LegionWarPointDetail {
    struct Player {
        ToldId PlayerId;
        int ForceId = 0;
        std::string RoleName;
        int Level = 0;
        /// "" for who has none.
        std::string LegionName;
        int HeadId = 0;
        /// Nobody may attack them until then.
        std::int64_t ProtectTm = 0;
    };
    struct Duel {
        ToldId AttackId, DefendId;
    };
    WarPointTips PointTipsInfo;
    std::vector<Player> PointPlayerList;
    std::vector<Duel> FightingList;
    Maybe<WarBossInfo> BossInfo;
    std::vector<ToldId> BossFightingList;
};
BOOST_DESCRIBE_STRUCT(LegionWarPointDetail::Player, (),
                      (PlayerId, ForceId, RoleName, Level, LegionName, HeadId, ProtectTm))
BOOST_DESCRIBE_STRUCT(LegionWarPointDetail::Duel, (), (AttackId, DefendId))
BOOST_DESCRIBE_STRUCT(LegionWarPointDetail, (),
                      (PointTipsInfo, PointPlayerList, FightingList, BossInfo, BossFightingList))

/// A legion in the lists of its force.
struct WarLegion : ListedLegion {
    /// Its merit; below 0 for who has only applied.
    int LegionDKP = -1;
};
BOOST_DESCRIBE_STRUCT(WarLegion, (ListedLegion), (LegionDKP))

/// The legions that have applied to a force.
struct WarApplicants {
    std::vector<WarLegion> LegionList;
};
BOOST_DESCRIBE_STRUCT(WarApplicants, (), (LegionList))

/// How the last war ended.
struct LegionWarResult {
    struct Force {
        int ForceId = 0;
        double ScoreCount = 0;
    };
    struct Player {
        ToldId PlayerId;
        std::string RoleName;
        int Level = 0;
        std::string LegionName;
        int DKP = 0;
        int HeadId = 0;
        double FV = 0;
    };
    /// Nothing before the first war has ended.
    Maybe<Force> WinForce, FailForce;
    std::vector<WarLegion> WinLegionList, FailLegionList;
    std::vector<Player> WinPlayerList, FailPlayerList;
    std::vector<WarAchievement> AchieveList;

    struct Side {
        bool hasWon;
        double score;
        const std::vector<WarLegion>& legions;
        const std::vector<Player>& players;
    };
    Side of(int forceId) const {
        const bool redHasWon = WinForce && WinForce->ForceId == kRedForce;
        const bool hasWon = redHasWon == (forceId == kRedForce);
        const double score = (hasWon ? WinForce : FailForce).value_or(Force()).ScoreCount;
        return hasWon ? Side{hasWon, score, WinLegionList, WinPlayerList}
                      : Side{hasWon, score, FailLegionList, FailPlayerList};
    }
};
BOOST_DESCRIBE_STRUCT(LegionWarResult::Force, (), (ForceId, ScoreCount))
BOOST_DESCRIBE_STRUCT(LegionWarResult::Player, (), (PlayerId, RoleName, Level, LegionName, DKP, HeadId, FV))
BOOST_DESCRIBE_STRUCT(LegionWarResult, (),
                      (WinForce, FailForce, WinLegionList, FailLegionList, WinPlayerList, FailPlayerList,
                       AchieveList))

// Places in the rankings of the present war.
struct WarRank {
    int Rank = 0;
    int ForceId = 0;
    std::string LegionName;
};
struct WarLegionRank : WarRank {
    int LegionDKP = 0;
};
struct WarPlayerRank : WarRank {
    struct Player {
        ToldId PlayerId;
        std::string RoleName;
    };
    Player PlayerBaseInfo;
    /// Merit, attacks, victories or defences.
    int RankValue = 0;
};
BOOST_DESCRIBE_STRUCT(WarRank, (), (Rank, ForceId, LegionName))
BOOST_DESCRIBE_STRUCT(WarLegionRank, (WarRank), (LegionDKP))
BOOST_DESCRIBE_STRUCT(WarPlayerRank::Player, (), (PlayerId, RoleName))
BOOST_DESCRIBE_STRUCT(WarPlayerRank, (WarRank), (PlayerBaseInfo, RankValue))
