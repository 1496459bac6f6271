#include <gtest/gtest.h>

#include "base/data/loadJson.h"
#include "base/util/ClientSettings.h"

namespace {

/// Tests count on what the game is shipped with, whatever its operators have set in config/client.json.
class ShippedSettings : public testing::Environment {
    void SetUp() override {
        // They are never put back: by the end of the program there may be nothing to put them into.
        static const auto* const held = new OtherSettings(loadJson("tests/client.json").value());
        static_cast<void>(held);
    }
};

const auto* const registered = testing::AddGlobalTestEnvironment(new ShippedSettings);

}  // namespace
