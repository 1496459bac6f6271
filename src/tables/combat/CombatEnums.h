#pragma once

enum class EBarrageDungeonType { HeroTrial = 1, Tuitu = 2 };
enum class EBarrageFontColorType { White = 1, Red };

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
