#pragma once

struct qyTechRecord;

// How far techs may rise and for how much food. The academy promises by these rules, and the server keeps to
// them.

/// The highest level from which a player of that level may raise a tech; -1 for a locked one.
int lastTechStep(const qyTechRecord& tech, int techLevel, int playerLevel);
/// The player level that it takes to raise a tech from there.
int playerLevelFor(const qyTechRecord& tech, int techLevel);
/// The food that a tech's next level costs. 0 stands for one that wasn't studied yet.
int techCost(int techId, int techLevel);

struct TechRun {
    int price = 0;
    /// The level that it reaches, 0 when not even one can be paid.
    int level = 0;

    bool operator==(const TechRun&) const = default;
};
/// All the levels from this one on that the player can reach and pay at once.
TechRun techRun(const qyTechRecord& tech, int techLevel, int playerLevel, double food);
