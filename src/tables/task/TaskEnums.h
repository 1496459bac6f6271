#pragma once

/// The first three are numbered like the campaign's difficulties.
enum class ETargetTaskType {
    GameLevelNormal = 1,
    GameLevelElite,
    GameLevelHard,
    Pata,
    HeroTrial,
    HeroHandBook,
    HeroSoulHall,
};

enum class ETaskType { Daily = 1, Success };

/// The daily tasks are numbered by their rows. This one is done by coming into the game.
enum class EDailyTaskType { DailyAward = 1 };

enum class EMainTaskType { RoleLevel = 1, GameLevelNormal, GameLevelElite, FightValue, BuildingUpgrade };
