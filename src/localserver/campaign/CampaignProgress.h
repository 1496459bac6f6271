#pragma once
#include "localserver/Role.h"
#include "tables/campaign/qyForceSetTable.h"

/// A level in one of its difficulties.
struct LevelChoice {
    int ForceId = 0;
    int LevelId = 0;
    ELevelType LevelType{};
};
BOOST_DESCRIBE_STRUCT(LevelChoice, (), (ForceId, LevelId, LevelType))

/// A chapter in one difficulty, made on the first visit.
ForceDetail& chapterDetail(Role& role, int forceId, ELevelType difficulty);
ForceLevel& levelProgress(Role& role, const LevelChoice& level);
/// Keeps the best result; the last level passes the chapter.
void noteStars(Role& role, const LevelChoice& level, int stars);
bool isLevelWon(const Role& role, int levelId, ELevelType difficulty);
/// The stars that count for the chapter's boxes.
int chapterStars(const Role& role, int forceId, ELevelType difficulty);

/// Whether the player may fight there: the level exists in that difficulty, and all before it are won.
bool isLevelOpen(const Role& role, const LevelChoice& level);
/// How often it may still be fought today.
int fightsLeft(Role& role, const LevelChoice& level);
