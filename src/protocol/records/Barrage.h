#pragma once
#include "base/data/Described.h"
#include "tables/combat/CombatEnums.h"

/// The level or trial that comments are about.
struct BarrageTopic {
    EBarrageDungeonType DungeonType = EBarrageDungeonType::Tuitu;
    /// A level and its difficulty, or a kind of trial and its level.
    int LevelId = 0;
    int LevelWave = 0;

    bool operator==(const BarrageTopic&) const = default;
};

/// A comment that shows over a battle.
struct Barrage {
    /// "[012]" in it is a face.
    std::string SMsg;
    EBarrageFontColorType FontColor = EBarrageFontColorType::White;
    EBarrageFontPos FontPos = EBarrageFontPos::Fixed;
};

/// From this VIP level on a player may comment.
inline constexpr int kBarrageVipLevel = 8;

BOOST_DESCRIBE_STRUCT(BarrageTopic, (), (DungeonType, LevelId, LevelWave))
BOOST_DESCRIBE_STRUCT(Barrage, (), (SMsg, FontColor, FontPos))
