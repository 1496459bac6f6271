#pragma once
#include <gtest/gtest.h>

#include "tables/common/qyDataConfig.h"

/// The game's own tables, loaded for the first who needs them.
inline void loadDesignData() {
    if (!g_DataConfig) g_DataConfig = std::make_unique<qyDataConfig>();
}

class DesignData : public testing::Test {
protected:
    static void SetUpTestSuite() { loadDesignData(); }
};
