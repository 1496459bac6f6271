/*
 * Checks the text in which an order is handed to each channel's payment kit. Kit stands in for the
 * global utility and keeps the last order and role it was given, joined by a bar, so one string
 * shows both.
 */
#include <gtest/gtest.h>

#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "tables/common/qyDataConfig.h"
#include "tests/Warnings.h"

namespace {

struct Kit : qyGlobalUtil {
    bool hasStore() const override { return true; }
    void payOrderInfoSend(const std::string& order, const std::string& role) override {
        ++calls;
        text = order + '|' + role;
    }
    int calls = 0;
    std::string text;
};

TEST(Pay, WritesAnOrderAsTheChannelsKitReadsIt) {
    expectWarning("An order lacks");
    if (!g_DataConfig) g_DataConfig = std::make_unique<qyDataConfig>();
    g_Login = std::make_unique<qyLogin>();
    g_GlobalUtil = std::make_unique<Kit>();
    auto& kit = static_cast<Kit&>(*g_GlobalUtil);
    Value order = Value::record({{"GameOrderId", "A1"}, {"GoodsId", 20001}, {"Price", 68}, {"Verify", "V"}});
    // Returns the last text received. When nothing is handed over that is still the previous one,
    // so such cases are checked by the number of calls.
    const auto sent = [&](EChannelType channel) {
        g_Login->channel = channel;
        qyChannelUtil_Pay::onPayOrderInfoReqByChanelType(order);
        return kit.text;
    };
    EXPECT_EQ(sent(EChannelType::morva_lite_z2), "20001;月卡;A1;1;68;68;月卡;A1;V;|");
    EXPECT_EQ(sent(EChannelType::qy), "|");

    kit.calls = 0;
    sent(EChannelType::partner);
    EXPECT_EQ(kit.calls, 0) << "without the partner's own fields";
    order.set("Extra", R"({"game_price": "68.0", "subject": "card", "game_guid": "G", "game_level": 7})");
    EXPECT_EQ(sent(EChannelType::partner), "A1;20001;68.0;;card;;;;;|G;;;;7;");
    qyChannelUtil_Pay::onPayOrderInfoReqByChanelType(Value());
    EXPECT_EQ(kit.calls, 1);

    // Puts a plain utility back and drops the login, so that no later test meets the kit.
    g_GlobalUtil = std::make_unique<qyGlobalUtil>();
    g_Login.reset();
}

}  // namespace
