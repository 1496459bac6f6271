#pragma once
#include "protocol/records/GodInfo.h"

namespace engine {
class Label;
}

/// The battle treasures: one level, star and power for all that the player has opened, and nine skills.
class qyGodHandler {
public:
    /// Takes over a treasure record; anything else changes nothing. A campaign win may have opened one.
    void updateGodInfo(const Value& godInfo, bool findNewGod = false);
    bool isGodOpen(int godId) const;
    int getSkillLevel(int skillId) const;

    /// The highest level there is, or the highest that the player's own level allows.
    int getGodMaxLevel(bool capped = true) const;
    static int getGodMaxStar();
    static int getGodMaxSkillLevel();

    /// The experience of all levels below one, and of that level.
    static double getCurLevelAllExp(int level);
    static double getCurLevelMaxExp(int level);
    int getLevelByexp(double allExp) const;

    static double getGodPower(int level, int star);
    /// The chance that raising a skill from that level works, 0 to 1.
    static double getGodSkillUpSucRate(int skillLevel);
    static std::string getGodSkillDesc(int skillId, int skillLevel);
    /// How all screens of the treasures write a star and a type.
    static void setGodStarTexture(engine::Label& label, int star);
    static void setGodTypeTexture(engine::Label& label, int godType);

    // What can be raised now.
    bool isGodCanLevelUp() const;
    bool isGodCanStarUp() const;
    bool isGodSkillCanUp(const GodInfo::Skill& skill) const;
    bool haveGodSkillCanUp() const;
    /// Whether the player has the materials and the gold for a skill's next level.
    bool canPaySkill(const GodInfo::Skill& skill) const;

    /// The level before the last request to rise: its answer celebrates a higher one.
    int godLevelPreReqLevelUp = 0;
    /// The treasure that the last campaign win opened, 0 for none: the result screen shows it.
    int getnewGodId = 0;
    /// The player has just chosen another treasure: its screen celebrates.
    bool bgodChange = false;
};
