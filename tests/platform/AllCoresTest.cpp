/*
 * Splits 500 pieces of work over the cores and checks that each index runs exactly once, that zero
 * pieces call nothing, and that an exception reaches the caller.
 */
#include <gmock/gmock.h>

#include "platform/AllCores.h"

using platform::onAllCores;

TEST(AllCores, DoEachPieceOnceAndTellWhatWentWrong) {
    std::vector<int> done(500);
    onAllCores(done.size(), [&](std::size_t i) { ++done[i]; });
    EXPECT_THAT(done, testing::Each(1));
    onAllCores(0, [](std::size_t) { FAIL() << "there was nothing to do"; });

    // Throws at index 499 alone, the last of 500.
    const auto failAtLast = [&](std::size_t i) {
        if (i + 1 == done.size()) throw std::runtime_error("no memory left");
    };
    EXPECT_THROW(onAllCores(done.size(), failAtLast), std::runtime_error);
}
