/*
 * Checks that GBK bytes become UTF-8 and that UTF-8 passes unchanged, so converting a text twice
 * does no harm.
 */
#include <gtest/gtest.h>

#include "platform/CodePage.h"
#include "tests/Warnings.h"

TEST(CodePage, TurnsGbkIntoUtf8AndLeavesUtf8Alone) {
    expectWarning("neither UTF-8 nor GBK");
    EXPECT_EQ(a2u("\xc1\xf5\xb1\xb8 ok"), "刘备 ok");
    EXPECT_EQ(a2u(a2u("\xc1\xf5\xb1\xb8")), "刘备");
    EXPECT_EQ(a2u("曹操"), "曹操");
    EXPECT_EQ(a2u(""), "");
    EXPECT_EQ(a2u("\xff\xff"), "\xff\xff") << "what is neither stays";
}
