/*
 * Turns the levels and stars of artifacts into fight values and into what they do in battle. The
 * values are stored on the sets and artifacts by recount, and the strength hook reads them back as
 * life for the heroes, so a changed level counts there only after a recount. Battle buffs take
 * another path: they are summed from levels and stars directly and do not look at the stored
 * values.
 */
#include "localserver/artifact/ArtifactPower.h"

#include "localserver/hero/Recount.h"
#include "tables/artifact/ArtifactValues.h"
#include "tables/artifact/qyArtiFactQualityTable.h"
#include "tables/artifact/qyArtiFactSetTable.h"
#include "tables/artifact/qyArtiFactSkillTable.h"
#include "tables/artifact/qyArtiFactStarTable.h"
#include "tables/artifact/qyArtiFactTable.h"
#include "tables/artifact/qyArtiFactUpGradeTable.h"
#include "tables/hero/qyFvAttrTable.h"

namespace {

constexpr int kFighters = 5;

template <class Record>
double fightValueAt(const Record& record, int level) {
    // A sleeping artifact or set is worth nothing. From level 1 the worth grows in a straight
    // line: base 100 and growth 10 give 100 at level 1 and 120 at level 3, before the quality's
    // rate.
    if (level <= 0) return 0;
    return (record.fvBase + record.fvGrowth * (level - 1)) *
           g_ArtiFactQualityTable.getOrEmpty(record.quality).fvRate;
}

/// The fighters of a line-up share what the artifacts are worth, as life.
void addArtifacts(const Role& role, const HeroEntry&, AttributeGains& gains) {
    double worth = 0;
    for (const ArtifactSet& set : role.game.ArtifactInfo) {
        worth += set.SetFV;
        for (const ArtifactEntry& artifact : set.ArtifactList) worth += artifact.FV;
    }
    const double ofOnePoint = g_FvAttrTable.getOrEmpty(EAttrType::HP).value;
    // Worth 5000 with 0.5 for a point of life gives each fighter 5000 / 5 / 0.5 = 2000 life. The
    // check keeps a missing or zero point value from becoming a divisor.
    if (ofOnePoint > 0) gains.add(EAttrType::HP, worth / kFighters / ofOnePoint);
}

const HeroStrength strength{addArtifacts};

/// How much each buff comes to.
class Buffs {
public:
    void add(const ArtifactEntry& artifact) {
        const qyArtiFactRecord& record = g_ArtiFactTable.getOrEmpty(artifact.Id);
        if (artifact.Level <= 0) return;
        for (const int id : record.skillList) {
            const auto& skill = g_ArtiFactSkillTable.getOrEmpty(id);
            // Amounts are summed under the buff and not the skill, so different skills with the
            // same buff end up as one entry.
            amounts[skill.buffId] += artifactSkillValue(skill, artifact.Level, record.quality, artifact.Star);
        }
        addPhase(record, artifact.Level, artifactRate(artifact.Star));
    }

    void add(const ArtifactSet& set) {
        const qyArtiFactSetRecord& record = g_ArtiFactSetTable.getOrEmpty(set.SetId);
        if (!record.skillList.empty()) {
            // Of a set's own skills the first alone counts. A set has no stars, hence the plain
            // rate of 1 for its phase below.
            const auto& skill = g_ArtiFactSkillTable.getOrEmpty(record.skillList.front());
            amounts[skill.buffId] += artifactSetSkillValue(skill, set.SetLevel, record.quality);
        }
        addPhase(record, set.SetLevel, 1);
    }

    std::map<int, double> amounts;

private:
    template <class Record>
    void addPhase(const Record& record, int level, double rate) {
        if (record.phaseSkillList.empty()) return;
        // The level matters here only through its phase, so levels that share a phase give the
        // same amount before the rate.
        const int phase = g_ArtiFactUpGradeTable.getOrEmpty(level).phase;
        amounts[g_ArtiFactSkillTable.getOrEmpty(record.phaseSkillList.front()).buffId] +=
            artifactPhaseValue(record, phase) * rate;
    }
};

}  // namespace

void recount(ArtifactSet& set) {
    set.SetFV = std::floor(fightValueAt(g_ArtiFactSetTable.getOrEmpty(set.SetId), set.SetLevel));
    for (ArtifactEntry& artifact : set.ArtifactList) {
        // Rounding waits until the star's rate is in: 151.5 * 1.5 is stored as 227, while rounding
        // first would give 226.
        artifact.FV = std::floor(fightValueAt(g_ArtiFactTable.getOrEmpty(artifact.Id), artifact.Level) *
                                 g_ArtiFactStarTable.getOrEmpty(artifact.Star).fvRate);
    }
}

void addArtifactBuffs(BattleInfo::Wave& wave, const GameData& game) {
    Buffs buffs;
    for (const ArtifactSet& set : game.ArtifactInfo) {
        buffs.add(set);
        for (const ArtifactEntry& artifact : set.ArtifactList) buffs.add(artifact);
    }
    for (const auto& [buff, amount] : buffs.amounts) {
        if (buff != 0 && amount != 0) wave.ParamsBuffList.push_back({static_cast<double>(buff), amount, 0});
    }
}
