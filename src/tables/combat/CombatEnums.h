#pragma once

enum class EBarrageDungeonType { HeroTrial = 1, Tuitu = 2 };
enum class EBarrageFontColorType { Own, White, Red };
/// A `Fixed` comment crosses the screen; the other stands in its middle.
enum class EBarrageFontPos { Fixed = 1, Center };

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
