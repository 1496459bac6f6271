#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/GrowthRecords.h"

// What the windows of the artifacts show alike, in the templates of artifact/artifact_parts. What the tables
// lack leaves its controls as they were.

/// Fills a "card"; it is grey until the artifact is activated.
void showArtifactCard(Node& card, const ArtifactEntry& artifact);
/// Fills the "stage", and the labels "lbFightValue" and "lbTotal" and the "stars" around it where there are
/// any.
void showArtifact(Parts& parts, const ArtifactEntry& artifact);
/// Fills the rows "skill.1" to "skill.4": what its skills do at one height, and at another.
void showArtifactSkills(Parts& parts, const ArtifactEntry& now, const ArtifactEntry& then);
/// Fills a "setSkill"; it is grey until the set has a level.
void showSetSkill(Node& mark, int setId);
/// The mark beside it while the set can rise.
void markSetSkill(Node& mark, int setId);

/// A share as it raises something, "+10%".
std::string bonusOfRate(double rate);
