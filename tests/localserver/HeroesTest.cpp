#include "localserver/hero/Heroes.h"
#include "tests/gamecore/DesignData.h"

namespace {

using NewHeroes = DesignData;

// Worked out on paper: a tenth of the hit points, both attacks and defences, and the six ratings.
TEST_F(NewHeroes, HaveTheFightValueOfTheirAttributes) {
    // 89.16 + 155.58 + 92.58 + 63.76 + 46.88 + 2215
    EXPECT_EQ(newHero(2002, 1).HeroBaseInfo.FV, 2662);
    // 101.81 + 229.84 + 174.97 + 234.62 + 117.31 + 2135
    EXPECT_EQ(newHero(4008, 21).HeroBaseInfo.FV, 2993);
}

}  // namespace
