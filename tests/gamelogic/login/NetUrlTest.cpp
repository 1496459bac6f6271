/*
 * Checks that a host yields the same service addresses whether or not it ends in a slash.
 */
#include <gtest/gtest.h>

#include "gamelogic/login/qyNetUrl.h"

TEST(NetUrl, IsTheSameWithASlashAtTheEndOfTheHost) {
    const qyNetUrl bare("https://game.example"), ended("https://game.example/");
    // One address is spelt out, since comparing alone would miss a mistake common to both.
    EXPECT_EQ(bare.reportgameData_url, "https://game.example/report_lite/client_report");
    for (const auto url : {&qyNetUrl::qy_account_api, &qyNetUrl::loginServer_url, &qyNetUrl::visitorInit_url,
                           &qyNetUrl::areaReq_url, &qyNetUrl::reportgameData_url})
        EXPECT_EQ(ended.*url, bare.*url);
}
