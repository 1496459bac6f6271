#pragma once
#include <gtest/gtest.h>

#include "gamecore/table/qyDataConfig.h"

/// The game's own tables, loaded for the first test that needs them.
class DesignData : public testing::Test {
protected:
    static void SetUpTestSuite() {
        if (!g_DataConfig) g_DataConfig = std::make_unique<qyDataConfig>();
    }
};
