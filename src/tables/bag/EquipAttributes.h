#pragma once
#include "tables/common/AttributeBonus.h"

struct qyItemRecord;

/// How far a piece of equipment has been raised.
struct EquipGrowth {
    int level = 1;
    EItemQuality quality = EItemQuality::White;
    int star = 0;
    /// The share that a set of equal gem holes adds.
    double addition = 0;
};

/// What a main attribute of a piece comes to, and what another one does at a refine level. The server counts
/// the same; screens ask for what is to come.
double equipMainAttribute(const qyItemRecord& item, const AttributeBonus& bonus, const EquipGrowth& growth);
double equipSubAttribute(const AttributeBonus& bonus, int refineLevel);
