#include <gtest/gtest.h>

#include "base/util/ClientSettings.h"
#include "platform/Files.h"

TEST(ClientSettings, SayWhyTheirFileCantBeRead) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");  // the file is read once
    const std::string folder = testing::TempDir() + "settings_test";
    const auto tellFault = [&](const char* content) {
        platform::writeFile(folder + "/config/client.json", content);
        setenv("GAME_FOLDER", folder.c_str(), 1);
        std::fputs(("fault: " + clientSettingsFault()).c_str(), stderr);
        std::_Exit(clientSetting("loginServer").empty() ? 0 : 1);
    };
    EXPECT_EXIT(tellFault("{\n\"loginServer\": \"x\"\n\"appId\": \"1\"}"), testing::ExitedWithCode(0),
                "fault: config/client.json:3 is no JSON");
    EXPECT_EXIT(tellFault("[]"), testing::ExitedWithCode(0), "fault: config/client.json holds no settings");
    EXPECT_EXIT(tellFault("{\"loginServer\": \"x\"}"), testing::ExitedWithCode(1), "fault: $");
}
