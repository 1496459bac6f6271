/*
 * Numbers the legion's offices, states, logs, rankings and buildings from 1, so a zero-initialised
 * value matches none of them. The order of the offices matters too: the daily welfare finds its
 * column by counting back from Leader.
 */
#pragma once

/// Everyone above a member holds an office.
enum class ELegionOffice { Member = 1, Adviser, Leader };

enum class ELegionBossState { Locked = 1, PreLevelNotPass, Fighting, Pass };

enum class ELegionTrainState { Lock = 1, Free, Train };

enum class ELegionLogType { Join = 1, Quit, Kick, Leader, Adviser, Donate, Dinner, JoinDinner };

enum class ELegionPartLogType { Party = 1, Bless, LegionWar };

enum class ELegionDisputeType { Prestige = 1, LegionRank, PlayerRank, LegionPlayerRank, Distance };

// These are the keys of g_LegionTechTable, so inserting one in the middle shifts the rows that
// later ones find.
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
