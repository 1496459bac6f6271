#pragma once

enum class EWorldNodeType { NullNode = 1, MainCity = 2, ResNode, TaskNode, GodDomain, WorldBoss };

enum class EWorldNodeOccupyType { E_HOLD = 1, E_LOSE };

/// What a blank point of the world map may carry.
enum class EWorldSpecialNode { HorseCar = 1, Face, AwardBox, BgzClue, Shop };
