#pragma once
#include "protocol/records/GrowthRecords.h"

struct qyArtiFactSkillRecord;

/// The artifacts, three to a set. The server counts what they are worth; here are the texts and what can be
/// raised.
class qyArtiFactHandler {
public:
    /// Null for what the player doesn't have.
    const ArtifactSet* getArtiSetInfo(int setId) const;
    const ArtifactEntry* getArtiFactInfo(int setId, int id) const;
    /// In whichever set it lies.
    const ArtifactEntry* findArtifact(int id) const;
    /// The fight value of all artifacts and sets.
    double getArtiCountFv() const;

    /// What a skill adds or takes, " +0.60%": by an artifact's level, by a set's.
    static std::string getArtiFactLvAttr(int level, const qyArtiFactSkillRecord& skill, EItemQuality quality,
                                         int star);
    static std::string getArtiFactSetLvAttr(int setLevel, const qyArtiFactSkillRecord& skill,
                                            EItemQuality quality);
    /// The skill that certain levels bring, and what it adds or takes. Before the first of them: "none".
    struct PhaseSkill {
        std::string name;
        std::string value;

        std::string text() const { return value.empty() ? name : name + " " + value; }
    };
    static PhaseSkill getArtiFactPhaseAttr(const ArtifactEntry& artifact, int phase);
    static PhaseSkill getArtiFactSetPhaseAttr(int setId, int phase);
    /// The refinings that reach a star, counted from the first one.
    static int getStarUpgradeNum(int star);

    // What can be raised now.
    bool canUpgrade(const ArtifactEntry& artifact) const;
    bool canStarUp(const ArtifactEntry& artifact) const;
    static bool setCanUpgrade(const ArtifactSet& set);
    bool hasArtiFactUpgrade() const;
    bool hasArtiFactStarUp() const;
    bool hasArtiFactSetUp() const;

    /// The artifact that was raised last, as it was before.
    std::optional<ArtifactEntry> preArtiFactInfo;
};
