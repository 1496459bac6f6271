/*
 * Checks how large amounts are shortened to 万 and 亿, and how a remaining share is shown in
 * percent.
 */
#include <gmock/gmock.h>

#include "base/text/AmountText.h"

namespace {

TEST(AmountText, ShortensFromSixDigitsOnWithoutPromisingMore) {
    // Digits are cut off, not rounded: 128,599 is 12.8599万 and shows as 12.85万, and 99,999,999
    // stays 9999万 instead of becoming 1亿.
    const std::vector<std::pair<double, std::string>> cases = {
        {0, "0"},
        {99'999, "99999"},
        {100'000, "10万"},
        {128'599, "12.85万"},
        {1'285'990, "128.5万"},
        {99'999'999, "9999万"},
        {100'000'000, "1亿"},
        {9'318'400'000, "93.18亿"},
        {-250'000, "-25万"},
    };
    for (const auto& [amount, text] : cases) EXPECT_EQ(amountText(amount), text);
}

TEST(AmountText, AsLongAsSomethingLivesItsRestIsAboveZero) {
    EXPECT_EQ(percentLeftText(100), "100%");
    EXPECT_EQ(percentLeftText(37.5), "37.5%");
    EXPECT_EQ(percentLeftText(0.0004), "0.01%");
    EXPECT_EQ(percentLeftText(0), "0%");
}

}  // namespace
