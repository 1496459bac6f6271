#pragma once
#include "base/data/CsvTable.h"

/// A skeletal animation that skills and buffs play.
struct qyEffectRecord {
    int id = 0;
    std::string name;
    std::string sound;
    /// Without extension; "" can't be shown.
    std::string skeletonPath;
    double durationTime = 0;
    /// The bone of its host where it sits, or at which a missile aims.
    std::string dummy;
    /// Mirrored with the side.
    double attackEffectPosX = 0;
    double attackEffectPosY = 0;
    /// Whether it faces the way its side does.
    bool rotateY = false;
    bool heroBehide = false;
    /// 1 when it moves with its host.
    int parentNode = 0;
    std::string sequenceName;
    double scale = 0;
    double timeScale = 0;
};

extern KeyedTable<&qyEffectRecord::id> g_EffectTable;
