/*
 * Checks the report sent at a first sign-in: its address, the order of its fields and its
 * signature. The fixture gives the message handler a function that keeps address and form instead
 * of sending them.
 */
#include "gamecore/login/qyLogin.h"
#include "gamelogic/channel/qyChannelUtil_Report.h"
#include "gamelogic/login/qyNetUrl.h"
#include "gamelogic/net/qyHttpMsgHandler.h"
#include "tests/gamebase/GameFixture.h"

namespace {

struct ReportTest : GameTest {
    ReportTest() {
        g_Login = std::make_unique<qyLogin>();
        g_NetUrl = std::make_unique<qyNetUrl>();
        g_HttpMsgHandler = std::make_unique<qyHttpMsgHandler>(
            [this](const std::string& to, const std::optional<std::string>& form, auto) {
                address = to;
                body = form.value_or("");
            });
    }
    ~ReportTest() override {
        // Goes first, because its function writes into this fixture.
        g_HttpMsgHandler.reset();
        g_NetUrl.reset();
        g_Login.reset();
    }
    std::string address, body;
};

TEST_F(ReportTest, IsSignedOverItsPlainValuesAndTravelsEncoded) {
    g_Login->channel = EChannelType::qy;
    // The blank and the ampersand tell the two forms apart: the signature covers them as they are,
    // while the body carries %20 and %26.
    g_Login->device = "Mate 9&X";
    g_Login->device_uuid = "0f3a";
    g_Login->os = "android";
    g_Login->os_vers = "8.0";
    qyChannelUtil_Report::reportGameData(EReport::FirstSignIn);

    EXPECT_THAT(address, testing::EndsWith("/report_lite/client_report"));
    // md5sum over channelid=1#device=Mate 9&X#deviceid=0f3a#log_type=3#os=android#osvers=8.0#salt
    EXPECT_EQ(body,
              "channelid=1&device=Mate%209%26X&deviceid=0f3a&log_type=3&os=android&osvers=8.0"
              "&sign=ddf0446bfbe35663fa6c16774f40f03e");
}

}  // namespace
