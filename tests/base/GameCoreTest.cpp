/*
 * Checks that settings outlive a restart as texts and that secrets don't reach the file in plain
 * form.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "base/util/qyGameCore.h"
#include "platform/Files.h"

namespace {

TEST(GameCore, StoresSettingsAsTextsAndSecretsEncrypted) {
    const std::string folder = testing::TempDir() + "game_core";
    std::filesystem::remove_all(folder);
    qyGameCore core;
    // There is no path until a folder has been set.
    EXPECT_EQ(core.writablePath("x"), "");
    core.setWritableFolder(folder);
    core.setConfigValue("switch", 1);
    core.setConfigValue("token", "from an earlier version");
    EXPECT_EQ(core.getSecretValue("token"), "from an earlier version");
    core.setSecretValue("password", "secret one");
    // The value is the same as before, yet it must be written again: skipping equal values would
    // leave the plain token in the file.
    core.setSecretValue("token", "from an earlier version");
    const std::string file = platform::readFile(core.writablePath("settings.json")).value_or("");
    EXPECT_EQ(file.find("secret one"), std::string::npos);
    EXPECT_EQ(file.find("earlier"), std::string::npos);

    // The first core is still alive here, so whatever this one reads was saved by the setters, not
    // by a destructor.
    qyGameCore restarted;
    restarted.setWritableFolder(folder);
    EXPECT_EQ(restarted.getConfigValue("switch"), "1");
    EXPECT_EQ(restarted.getSecretValue("password"), "secret one");
    EXPECT_EQ(restarted.getSecretValue("token"), "from an earlier version");
    EXPECT_EQ(restarted.getSecretValue("never"), "");
}

}  // namespace
