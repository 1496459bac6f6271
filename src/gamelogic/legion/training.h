#pragma once
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "tables/legion/LegionSettings.h"

/// The places of the legion's training ground, locked ones too.
inline const std::vector<LegionDetail::Training>& trainingPlaces() {
    return g_Self->kLegionHandler->detail().Train;
}

/// The three ways to train, numbered from 1: what they cost, how long they take and what they bring.
constexpr int kTrainModes = 3;
inline LegionSettings::TrainMode trainMode(int mode) { return m_kLegionBaseCfg.train.mode(mode); }
