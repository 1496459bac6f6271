#pragma once

// Kinds of the social and competitive features. The server classifies its records by most of them.

enum class EChatType { EWorld = 1, ELegion, EPrivate, ESystem };

enum class ECSType { Crossserver = 1, Minecross };

enum class ECrossServerFightType { Match = 1, LadderRace, DanRaceSuccess, DanRaceFail };

enum class ECrossServerState { Unopen = 0 };

/// Which stored battle record.
enum class EBattleType {
    Arena = 1,
    CrossServerMatch,
    CrossServerCombat,
    CrossServerDanRace,
    CrossServerLadder,
    MineWar,
    MineWarCrossServer,
};

enum class ERankType {
    FV = 1,
    Level,
    Legion,
    PataLevel,
    GameLevel,
    Consume,
    Recharge,
    Bgz,
    HeroSoul,
    MineWarScore
};

enum class ERankTab { Arena = 1, FV, HeroBestFV, Bgz, Pata, Legion, Level, GameLevel };

enum class ERankAwardType { Arena = 1, Crossserver, ArtifactWheel };

/// Everyone above a member holds an office.
enum class ELegionOffice { Member = 1, Adviser, Leader };

enum class ELegionBossState { Locked = 1, PreLevelNotPass, Fighting, Pass };

enum class ELegionTrainState { Lock = 1, Free, Train };

enum class ELegionPartLogType { Party = 1, Bless, LegionWar };

enum class ELegionDisputeType { Prestige = 1, LegionRank, PlayerRank, LegionPlayerRank, Distance };

enum class ELegionTechType {
    Legion = 1,
    Member,
    LegionBoss,
    Treasure,
    DinnerOpen,
    DinnerGain,
    Training,
    Hongbao,
    Bless,
    LegionBattle,
    LegionWelfare,
    LegionDonate,
    LegionDispute,
};

enum class ELegionWarState { Unopen = 0, Normal, Apply, BeforeWar, Fighting, EndWar };

enum class ELegionWarRankType { DKP = 1, Attack, Kills, Defend };

enum class ELegionWarLogType { Buff = 1, Self };

enum class EWorldNodeType { NullNode = 1, MainCity = 2, ResNode, TaskNode, GodDomain, WorldBoss };

enum class EWorldNodeOccupyType { E_HOLD = 1, E_LOSE };

/// What a blank point of the world map may carry.
enum class EWorldSpecialNode { HorseCar = 1, Face, AwardBox, BgzClue, Shop };
