/*
 * Fills a store of packed pictures beyond its limit and checks which ones stay. A lookup counts as
 * use, so the first picture survives by being asked for in every round, while the second, never
 * asked for, has to go.
 */
#include <gtest/gtest.h>

#include "engine/draw/PackedPictures.h"

using namespace engine;

namespace {
Pixels noise(unsigned seed) {
    Pixels pixels(64, 32);
    // Noise hardly shrinks when packed, so the limit is really reached. Unsigned arithmetic wraps,
    // which keeps the sequence well defined.
    for (std::uint32_t& argb : pixels.argb) argb = seed = seed * 1664525 + 1013904223;
    return pixels;
}
}  // namespace

TEST(PackedPictures, ComeBackAsTheyWereUntilOthersNeedTheRoom) {
    // Room for eight pictures at their unpacked size of 8192 bytes, while twenty are added.
    constexpr std::size_t kRoom = 8 * 64 * 32 * 4;
    PackedPictures packed(kRoom);
    std::vector<TexturePtr> pictures;
    for (unsigned i = 0; i < 20; ++i) {
        pictures.push_back(TextureCache::instance().get("image/packed/" + std::to_string(i) + ".png"));
        packed.add(*pictures.back(), {}, 1, PackedPixels(noise(i)));
        EXPECT_TRUE(packed.find(*pictures.front(), {}, 1)) << "is used all the time, yet went after " << i;
        EXPECT_LE(packed.size(), kRoom);
    }
    EXPECT_EQ(packed.find(*pictures.front(), {}, 1)->unpack().argb, noise(0).argb);
    EXPECT_FALSE(packed.find(*pictures[1], {}, 1));
    // A picture is found only under the look and number it was added with.
    EXPECT_FALSE(packed.find(*pictures.front(), {.grey = true}, 1));
    EXPECT_FALSE(packed.find(*pictures.front(), {}, 2));
    EXPECT_TRUE(PackedPixels(Pixels()).unpack().isEmpty());
}
