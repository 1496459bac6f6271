/*
 * Checks that dropUnused(0) frees a skeleton and a layout that no caller holds, keeps the held
 * ones as the same objects, and leaves everything loadable afterwards. Shared pointers stand for
 * use, weak ones for idleness.
 */
#include <gtest/gtest.h>

#include "engine/draw/Font.h"
#include "engine/draw/SkeletonData.h"
#include "engine/dropUnused.h"
#include "engine/layout/Source.h"

using namespace engine;

TEST(DropUnused, ForgetsWhatNobodyHoldsAndReadsItAnew) {
    const std::string figure = "animation/hero/character_hubenjun/character_hubenjun",
                      layout = "samples/demo";
    const auto letter = [] { return Font::get(false).rasterise(U'桃', 30, 0).alpha; };
    const auto heldFigure = loadSkeleton(figure);
    const auto heldLayout = layout::Source::layout(layout);
    const std::weak_ptr<const void> idleFigure = loadSkeleton("animation/birds/crane/crane"),
                                    idleLayout = layout::Source::layout("common/item");
    const auto drawn = letter();
    ASSERT_FALSE(drawn.empty());
    // Both are alive though the test holds neither, so their expiry below must come from
    // dropUnused().
    ASSERT_FALSE(idleFigure.expired() || idleLayout.expired());

    dropUnused(0);
    EXPECT_TRUE(idleFigure.expired() && idleLayout.expired());
    EXPECT_EQ(loadSkeleton(figure), heldFigure);
    EXPECT_EQ(layout::Source::layout(layout), heldLayout);
    // The glyph is compared by its pixels.
    EXPECT_EQ(letter(), drawn);
    EXPECT_TRUE(layout::Source::layout("common/item")->root());
}
