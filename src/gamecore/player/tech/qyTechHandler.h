#pragma once
#include "protocol/records/GrowthRecords.h"
#include "protocol/tech/TechRules.h"
#include "tables/formation/FormationEnums.h"
#include "tables/hero/HeroEnums.h"

/// The techs that the player has studied in the academy.
class qyTechHandler {
public:
    void updateTechList(const Value& list);

    const TechEntry* getStudyedTech(int techId) const;
    /// 0 for one that wasn't studied.
    int getStudyedTechLevel(int techId) const;
    bool isVisible(int techId) const { return getStudyedTechLevel(techId) > 0; }
    /// The formations, the highest level first.
    std::vector<const TechEntry*> sortFormationList() const;

    /// Whether the player's level allows the tech's next level; and whether there is the food for it, too.
    bool canUpgradeLevel(int techId) const;
    bool canUpgrade(int techId) const;
    bool hasTechFormationCanUpgrade() const;
    bool hasTechCanUpgrade() const;

    /// All the levels from this one on that the player can reach and pay at once.
    TechRun getTechMaxUpgradeCost(int techId, int level) const;

    // The formation's support slots.
    int getParterTechLevelByPos(EParterAttrType slot) const;
    int getParterTechOpenLevel(EParterAttrType slot) const;
    bool parterEnableByPos(EParterAttrType slot) const;
    bool parterEnableByTechId(int techId) const;
};
