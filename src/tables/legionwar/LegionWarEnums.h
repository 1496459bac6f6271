#pragma once

enum class ELegionWarState { Unopen = 0, Normal, Apply, BeforeWar, Fighting, EndWar };

enum class ELegionWarRankType { DKP = 1, Attack, Kills, Defend };

enum class ELegionWarLogType { Buff = 1, Self };
