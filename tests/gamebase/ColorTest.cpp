/*
 * Pins what item qualities give, with values past either end, such as -1 and 99, taken as the
 * nearest known one.
 */
#include <gtest/gtest.h>

#include "gamebase/ui/qyColor.h"

namespace {

TEST(Color, TakesTheNearestQuality) {
    EXPECT_EQ(qyColor::getItemColor(-1), FONT_COLOR_WHITE);
    EXPECT_EQ(qyColor::getItemColor(6), FONT_COLOR_RED);
    EXPECT_EQ(qyColor::getItemColor(99), FONT_COLOR_PINK);
    EXPECT_EQ(qyColor::getItemColorDesc(3), "蓝色");
    EXPECT_EQ(qyColor::getEquipFrameTex(7), "image/frame/frame_7.png");
}

}  // namespace
