#pragma once
#include "base/data/Described.h"
#include "tables/hero/HeroEnums.h"
#include "tables/task/TaskEnums.h"

// What else the player raises step by step.

struct TechEntry {
    int TechId = 0;
    int Level = 0;
};
BOOST_DESCRIBE_STRUCT(TechEntry, (), (TechId, Level))

struct ArtifactEntry {
    int Id = 0;
    /// 0 until it is activated.
    int Level = 0;
    int Star = 0;
    /// The refinings so far.
    int CExp = 0;
    double FV = 0;
};
BOOST_DESCRIBE_STRUCT(ArtifactEntry, (), (Id, Level, Star, CExp, FV))

struct ArtifactSet {
    int SetId = 0;
    int SetLevel = 0;
    double SetFV = 0;
    std::vector<ArtifactEntry> ArtifactList;
};
BOOST_DESCRIBE_STRUCT(ArtifactSet, (), (SetId, SetLevel, SetFV, ArtifactList))

struct TempleRoom {
    ETempleRoomType RoomType{};
    int Level = 0;
    double Exp = 0;
    /// The buff in force, the one to come and the room level that brings it; 0 for none.
    int SkillId = 0;
    int NextSkillId = 0;
    int NextSkillUnlockLevel = 0;
};
BOOST_DESCRIBE_STRUCT(TempleRoom, (), (RoomType, Level, Exp, SkillId, NextSkillId, NextSkillUnlockLevel))

/// The target tasks of a kind whose awards were taken.
struct TargetTaskState {
    ETargetTaskType TaskType{};
    std::vector<int> GetList;
};
BOOST_DESCRIBE_STRUCT(TargetTaskState, (), (TaskType, GetList))
