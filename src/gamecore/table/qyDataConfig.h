#pragma once
#include "gamebase/data/CsvTable.h"

/// Brings all design data into memory. Made once at start-up, before anything reads a table.
class qyDataConfig {
public:
    qyDataConfig();

    bool isValidSceneId(int sceneId) const { return sceneId > 0; }

private:
    void loadTranslate();
};
inline std::unique_ptr<qyDataConfig> g_DataConfig;
