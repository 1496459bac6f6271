#pragma once
#include "tables/hero/HeroEnums.h"

struct qyArtiFactSkillRecord;

// What artifacts and their sets add or take, as shares. The server counts the same; screens tell of it.

/// By how much a quality or a star multiplies it; 1 for one without a row.
double artifactRate(EItemQuality quality);
double artifactRate(int star);

double artifactSkillValue(const qyArtiFactSkillRecord& skill, int level, EItemQuality quality, int star);
/// Nothing before the set's first level.
double artifactSetSkillValue(const qyArtiFactSkillRecord& skill, int setLevel, EItemQuality quality);
/// Of an artifact's record, which its star multiplies further, or of a set's. Phases count from 1.
template <class Record>
double artifactPhaseValue(const Record& record, int phase) {
    if (phase <= 0) return 0;
    return (record.phaseBase + record.phaseGrowth * (phase - 1)) * artifactRate(record.quality);
}
