/*
 * Numbers rankings, their tabs and award kinds separately: FV is 1 in ERankType but 2 in ERankTab,
 * so never cast between them.
 */
#pragma once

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
