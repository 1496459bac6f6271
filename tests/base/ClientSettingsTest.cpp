/*
 * Checks the message for a client.json that is broken JSON, holds no settings or is in order, each
 * in a child process of its own.
 */
#include <gtest/gtest.h>

#include "base/util/ClientSettings.h"
#include "platform/Files.h"

TEST(ClientSettings, SayWhyTheirFileCantBeRead) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");  // the file is read once, as the program starts
    const std::string folder = testing::TempDir() + "settings_test";
    // Must be set before the child starts, since the child inherits it.
    setenv("GAME_FOLDER", folder.c_str(), 1);
    const std::pair<const char*, const char*> cases[] = {
        {"{\n\"loginServer\": \"x\"\n\"appId\": \"1\"}", "fault: config/client.json:3 is no JSON"},
        {"[]", "fault: config/client.json holds no settings"},
        {"{\"loginServer\": \"x\"}", "fault: $"},
    };
    for (const auto& [content, fault] : cases) {
        platform::writeFile(folder + "/config/client.json", content);
        EXPECT_EXIT(
            {
                std::fputs(("fault: " + clientSettingsFault()).c_str(), stderr);
                std::_Exit(0);
            },
            testing::ExitedWithCode(0), fault);
    }
    unsetenv("GAME_FOLDER");
}
