/*
 * Pins the rows that given seeds produce, and checks their spread and how neighbouring seeds
 * differ.
 */
#include <gmock/gmock.h>

#include "platform/SeededRandom.h"

using platform::SeededRandom;

namespace {

// The first values of a fresh generator, so equal seeds give equal rows.
std::vector<int> row(std::int64_t seed, int length) {
    SeededRandom dice(seed);
    std::vector<int> values;
    for (int i = 0; i < length; ++i) values.push_back(dice.next());
    return values;
}

}  // namespace

// Whoever fights the same battle depends on these very rows.
TEST(SeededRandom, NeverChangesItsRows) {
    EXPECT_THAT(row(12345, 8), testing::ElementsAre(13, 20, 11, 17, 50, 33, 12, 43));
    EXPECT_THAT(row(-1, 4), testing::ElementsAre(89, 91, 21, 42));
}

TEST(SeededRandom, SpreadsEvenlyOverTheWholeRange) {
    std::array<int, 100> counts{};
    // A value outside 0 to 99 makes at() throw and fails the test.
    for (const int value : row(7, 100'000)) ++counts.at(static_cast<std::size_t>(value));
    // 100,000 values over 100 numbers make 1000 of each; 160 is about five standard deviations.
    for (const int count : counts) EXPECT_NEAR(count, 1000, 160);
}

TEST(SeededRandom, NeighbouringSeedsStartApart) {
    std::set<int> firsts;
    for (int seed = 0; seed < 50; ++seed) firsts.insert(row(seed, 1).front());
    // Some of the 50 first values may coincide by chance, but more than half must differ.
    EXPECT_GT(firsts.size(), 25u);
}
