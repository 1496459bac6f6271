#pragma once

enum class EWorldNodeType { NullNode = 1, MainCity = 2, ResNode, TaskNode, GodDomain, WorldBoss };

enum class EWorldNodeOccupyType { E_HOLD = 1, E_LOSE };

/// What a blank point of the world map may carry.
enum class EWorldSpecialNode { HorseCar = 1, Face, AwardBox, BgzClue, Shop };

/// The hands of the finger-guessing game; 0 for none.
enum class EWorldFace { Rock = 1, Scissors, Paper };

/// Whether an award of the world boss waits: both named states mean that one does.
enum class EWorldBossAwardState { None, DeadAndPartInAward, OnlyPartInAward };
