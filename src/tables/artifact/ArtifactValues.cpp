/*
 * Works out skill values as a base plus growth for each level after the first, multiplied by rates
 * looked up by quality and star.
 */
#include "tables/artifact/ArtifactValues.h"

#include "tables/artifact/qyArtiFactQualityTable.h"
#include "tables/artifact/qyArtiFactSkillTable.h"
#include "tables/artifact/qyArtiFactStarTable.h"

double artifactRate(EItemQuality quality) {
    const auto* record = g_ArtiFactQualityTable.getRecord(quality);
    return record ? record->attrRate : 1;
}
double artifactRate(int star) {
    const auto* record = g_ArtiFactStarTable.getRecord(star);
    return record ? record->attrRate : 1;
}

// With baseVar 0.1, baseGrowth 0.02, level 3 and rates of 1.5 and 1.2 this gives (0.1 + 0.04) *
// 1.5 * 1.2 = 0.252.
double artifactSkillValue(const qyArtiFactSkillRecord& skill, int level, EItemQuality quality, int star) {
    return (skill.baseVar + skill.baseGrowth * (level - 1)) * artifactRate(quality) * artifactRate(star);
}
double artifactSetSkillValue(const qyArtiFactSkillRecord& skill, int setLevel, EItemQuality quality) {
    // Without this, level 0 would yield setVal less one setGrowth.
    if (setLevel <= 0) return 0;
    return (skill.setVal + skill.setGrowth * (setLevel - 1)) * artifactRate(quality);
}
