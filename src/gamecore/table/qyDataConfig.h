#pragma once
#include "gamebase/data/CsvTable.h"

/// Brings all design data into memory. Made once at start-up, before anything reads a table.
class qyDataConfig {
public:
    qyDataConfig();

    /// Fetches the texts that the tables hold keys for.
    void loadTranslate(const TextOfKey& textOf);
};
inline std::unique_ptr<qyDataConfig> g_DataConfig;
