/*
 * Finds the player's artifacts in the shared list of sets, writes out what their skills give, and
 * tells what can be raised now. Lookups return pointers into that list, so they hold only until it
 * changes. The texts combine a skill's record with a value worked out from level, phase or star.
 * The checks for the whole collection run the check for one artifact or set over the list until
 * the first hit.
 */
#include "gamecore/player/artifact/qyArtiFactHandler.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/GameData.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "tables/artifact/ArtifactValues.h"
#include "tables/artifact/qyArtiFactSetTable.h"
#include "tables/artifact/qyArtiFactSkillTable.h"
#include "tables/artifact/qyArtiFactStarTable.h"
#include "tables/artifact/qyArtiFactTable.h"
#include "tables/artifact/qyArtiFactUpGradeTable.h"

namespace {

std::string signedPercent(const qyArtiFactSkillRecord& skill, double fraction) {
    return fmt::format("{}{:.2f}%", skill.type ? '+' : '-', fraction * 100);
}

/// Artifacts and sets have their phase skills alike.
template <class Record>
qyArtiFactHandler::PhaseSkill phaseSkill(const Record* record, int phase, double starRate) {
    // With the value left empty, PhaseSkill::text() gives just the word for none, with no trailing
    // space.
    if (phase <= 0) return {getStringTable(texts::None), ""};
    // Only the first skill of the list gives the name and sign. A missing record, an empty list or
    // an unknown skill leaves both texts empty, which differs from "none" above.
    const auto* skill = record && !record->phaseSkillList.empty()
                            ? g_ArtiFactSkillTable.getRecord(record->phaseSkillList.front())
                            : nullptr;
    if (!skill) return {};
    // A phase value of 0.05 at a star rate of 1.2 reads 6.00%.
    return {skill->name, signedPercent(*skill, artifactPhaseValue(*record, phase) * starRate)};
}

template <class Matches>
bool anyArtifact(Matches matches) {
    return std::ranges::any_of(g_GameData.ArtifactInfo, [&](const ArtifactSet& set) {
        return std::ranges::any_of(set.ArtifactList, matches);
    });
}

}  // namespace

const ArtifactSet* qyArtiFactHandler::getArtiSetInfo(int setId) const {
    const auto found = std::ranges::find(g_GameData.ArtifactInfo, setId, &ArtifactSet::SetId);
    return found == g_GameData.ArtifactInfo.end() ? nullptr : &*found;
}

const ArtifactEntry* qyArtiFactHandler::getArtiFactInfo(int setId, int id) const {
    const ArtifactSet* set = getArtiSetInfo(setId);
    if (!set) return nullptr;
    const auto found = std::ranges::find(set->ArtifactList, id, &ArtifactEntry::Id);
    return found == set->ArtifactList.end() ? nullptr : &*found;
}

// For callers that know only the artifact's id: tries each set in turn, and the first hit wins.
const ArtifactEntry* qyArtiFactHandler::findArtifact(int id) const {
    for (const ArtifactSet& set : g_GameData.ArtifactInfo) {
        if (const ArtifactEntry* artifact = getArtiFactInfo(set.SetId, id)) return artifact;
    }
    return nullptr;
}

// A set's own value comes on top of those of its artifacts: a SetFV of 100 with artifacts of 30,
// 40 and 50 gives 220.
double qyArtiFactHandler::getArtiCountFv() const {
    double fightValue = 0;
    for (const ArtifactSet& set : g_GameData.ArtifactInfo) {
        fightValue += set.SetFV;
        for (const ArtifactEntry& artifact : set.ArtifactList) fightValue += artifact.FV;
    }
    return fightValue;
}

// --- Texts ------------------------------------------------------------------------------------------------

std::string qyArtiFactHandler::getArtiFactLvAttr(int level, const qyArtiFactSkillRecord& skill,
                                                 EItemQuality quality, int star) {
    return " " + signedPercent(skill, artifactSkillValue(skill, level, quality, star));
}

std::string qyArtiFactHandler::getArtiFactSetLvAttr(int setLevel, const qyArtiFactSkillRecord& skill,
                                                    EItemQuality quality) {
    // Level 0 returns before any value is worked out, and its text has neither the leading space
    // nor a sign.
    if (setLevel == 0) return "0%";
    return " " + signedPercent(skill, artifactSetSkillValue(skill, setLevel, quality));
}

qyArtiFactHandler::PhaseSkill qyArtiFactHandler::getArtiFactPhaseAttr(const ArtifactEntry& artifact,
                                                                      int phase) {
    // The artifact's star scales its phase value; sets have no star and pass a rate of 1.
    return phaseSkill(g_ArtiFactTable.getRecord(artifact.Id), phase, artifactRate(artifact.Star));
}

qyArtiFactHandler::PhaseSkill qyArtiFactHandler::getArtiFactSetPhaseAttr(int setId, int phase) {
    return phaseSkill(g_ArtiFactSetTable.getRecord(setId), phase, 1);
}

int qyArtiFactHandler::getStarUpgradeNum(int star) { return g_ArtiFactStarTable.getOrEmpty(star).upgradeNum; }

// --- What can be raised now -------------------------------------------------------------------------------

bool qyArtiFactHandler::canUpgrade(const ArtifactEntry& artifact) const {
    if (qyFunHelper::isLockNoTip(EFuncType::Artifact)) return false;
    // The row of the level to be reached holds the cost, so level 5 looks up row 6. Without such a
    // row the artifact can't rise further.
    const auto* next = g_ArtiFactUpGradeTable.getRecord(artifact.Level + 1);
    const auto* record = g_ArtiFactTable.getRecord(artifact.Id);
    const auto& wealth = *g_Self->kWealthHandler;
    // Both records must be there before they are read. The price has two parts: costSelf pieces of
    // the artifact's own item, and the general cost list.
    return next && record && wealth.canPay({ECommonAwardType::Item, record->templateId, next->costSelf}) &&
           wealth.canPay(next->costList);
}

// Needs an artifact already raised above level 0. Just 1 ArtifactMoney is asked for, so a yes
// doesn't promise that a whole star can be paid.
bool qyArtiFactHandler::canStarUp(const ArtifactEntry& artifact) const {
    return artifact.Level > 0 && artifact.Star < g_ArtiFactStarTable.maxStar() &&
           g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::ArtifactMoney, 1) &&
           !qyFunHelper::isLockNoTip(EFuncType::ArtifactStar);
}

// Every artifact must be above the set's level: a set at 3 can rise with artifacts at 4, 4 and 5,
// but not at 4, 4 and 3.
bool qyArtiFactHandler::setCanUpgrade(const ArtifactSet& set) {
    return set.SetLevel < g_ArtiFactUpGradeTable.maxLevel() &&
           std::ranges::all_of(
               set.ArtifactList,
               [&](const ArtifactEntry& artifact) { return artifact.Level > set.SetLevel; });
}

bool qyArtiFactHandler::hasArtiFactUpgrade() const {
    return anyArtifact([this](const ArtifactEntry& artifact) { return canUpgrade(artifact); });
}
bool qyArtiFactHandler::hasArtiFactStarUp() const {
    return anyArtifact([this](const ArtifactEntry& artifact) { return canStarUp(artifact); });
}
bool qyArtiFactHandler::hasArtiFactSetUp() const {
    return std::ranges::any_of(g_GameData.ArtifactInfo, setCanUpgrade);
}
