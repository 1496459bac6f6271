#pragma once

enum class ELegionWarState { Unopen = 0, Normal, Apply, BeforeWar, Fighting, EndWar };

enum class ELegionWarRankType { DKP = 1, Attack, Kills, Defend };

enum class ELegionWarLogType { Buff = 1, Self };

/// How the war's map is opened: by who takes part, or by who only looks on.
enum class EWarVisit { LookOn = 0, TakePart };

enum class EWarPointType { Home = 1, Battlefield };

/// How crowded a point is.
enum class ELegionWarPointState { Idle = 1, Normal, Busy };

enum class ELegionWarBossState { Waiting = 1, Coming };

/// What a war achievement counts.
enum class EWarAchievementType { DKP = 1, Attack, Kills, Defend };
