/*
 * Checks printf-like formatting with values whose type, number or placeholder may not fit.
 */
#include <gmock/gmock.h>

#include "base/text/formatText.h"

namespace {

TEST(FormatText, FillsPlaceholdersInOrder) {
    EXPECT_EQ(formatText("%s: %d/%d (100%%)", "体力", 12, 120), "体力: 12/120 (100%)");
    EXPECT_EQ(formatText("%02d:%02d", 5, 123), "05:123");
    // Exact halves go to the even digit: 2.25 gives 2.2 and 1.5 gives 2.
    EXPECT_EQ(formatText("%.1f|%0.2f|%.0f|%g", 2.25, 3, 1.5, 0.5), "2.2|3.00|2|0.5");
    EXPECT_EQ(formatText("%-4d|%4s|%+d|%03d|%06x", 7, "ab", 3, -7, 0xFF00), "7   |  ab|+3|-07|00ff00");
    EXPECT_EQ(formatText("%d %s", 12.9, 12.5), "12 12.5");
}

TEST(FormatText, PrintsMismatchesSensibly) {
    // A missing value leaves a gap, a surplus one is ignored and unknown placeholders stay as
    // written. The huge width is held to 100 characters, so a bad text can't demand endless
    // memory.
    const std::vector<std::tuple<std::string, Value::List, std::string>> cases = {
        {"%d", {"7"}, "7"},
        {"%02d", {"7"}, "07"},
        {"%d", {"seven"}, "seven"},
        {"%d and %s.", {1}, "1 and ."},
        {"%d", {1, 2}, "1"},
        {"%s", {Value::list({1})}, ""},
        {"100% sure, 5%", {1}, "100% sure, 5%"},
        {"%n%hhn%q", {1}, "%n%hhn%q"},
        {"%999999999d", {1}, fmt::format("{:100}", 1)},
    };
    for (const auto& [text, values, filled] : cases) EXPECT_EQ(formatTextWith(text, values), filled) << text;
}

}  // namespace
