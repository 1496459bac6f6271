/*
 * Checks that a channel id gives the same key as a number and as that number's text, and that a
 * text stored on the device under a key can be read back until it is deleted.
 */
#include <gtest/gtest.h>

#include "gamebase/channel/qyChannelUtil.h"
#include "gamebase/channel/qyGlobalUtil.h"

namespace {

TEST(Channel, KeysAreFoundByNumbersAndTheirTexts) {
    const Value store = EChannelType::google_play;
    EXPECT_EQ(qyChannelUtil::getChannelKeyById(store), "google_play");
    EXPECT_EQ(qyChannelUtil::getChannelKeyById(store.text()), "google_play");
    // Empty, zero, unlisted and non-numeric ids fall back to the key "qy".
    for (const Value& none : {Value(), Value(0), Value(999), Value("visitor_ios")})
        EXPECT_EQ(qyChannelUtil::getChannelKeyById(none), "qy") << none.text();
}

TEST(Channel, TextsLeftByTheDeviceStayUntilDeleted) {
    qyGlobalUtil device;
    EXPECT_EQ(device.getStringValueByKey("LOGIN_ERROR"), "");
    device.setStringValueByKey("LOGIN_ERROR", "no network");
    EXPECT_EQ(device.getStringValueByKey("LOGIN_ERROR"), "no network");
    device.delStringValueByKey("LOGIN_ERROR");
    EXPECT_EQ(device.getStringValueByKey("LOGIN_ERROR"), "");
}

}  // namespace
