#pragma once
#include "gamelogic/guide/GuidePath.h"

enum class EBuildingType;

// What the steps of the tutorial share.

/// The hero that the fairy brings, and the one that the player composes.
constexpr int kFirstHero = 4018, kComposedHero = 2008;

/// Brings the building into view.
GuideRow enterBuilding(EBuildingType type, int talk);
/// Leads from the city into a level of the campaign, until it is won.
GuideLesson winLevel(int levelId, int talk = 0);
