#include "gamecore/net/qyWsMsgHandler.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/InGame.h"

void PrintTo(const Walk& walk, std::ostream* out) { *out << walk.name; }

namespace {

using Walks = testing::TestWithParam<Walk>;

TEST_P(Walks, Arrives) {
    Sightseer sightseer;
    GetParam().take(sightseer);
}

INSTANTIATE_TEST_SUITE_P(Every, Walks, testing::ValuesIn(walks()), testing::PrintToStringParamName());

TEST(AWalk, EndsAtACheckThatDoesNotComeTrueAndTellsWhatItSaw) {
    struct Doubter : Walker {
        void steps() { CHECK_EQ(player.countRows(), 99); }
    };
    const Walk walk{[](LocalGame& game, Sightseer& by) { Doubter{{game, by}}.steps(); }, "doubt",
                    Walk::From::Newcomer};
    Sightseer sightseer;
    EXPECT_THAT([&] { walk.take(sightseer); },
                testing::ThrowsMessage<Lost>(testing::HasSubstr("countRows() is 0, not 99")));
}

TEST_F(AsVeteran, ATapCountsThoughTheClientAsksTheServerForSomethingMeanwhile) {
    player.afterEachFrame = [this, asked = false]() mutable {
        if (player.isTouching() && !std::exchange(asked, true)) g_WsMsgHandler->WS_Friends_Recommend_Req();
    };
    player.tap("menuBag");
    player.waitForWindow("qyBagWnd", 5);
}

}  // namespace
