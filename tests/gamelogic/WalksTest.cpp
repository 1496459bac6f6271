#include "gamecore/net/qyWsMsgHandler.h"
#include "testbed/PhoneLines.h"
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

/// PHONES=1 takes all walks.
std::vector<Walk> walksOnPhones() {
    constexpr std::string_view kAlways[] = {"guide_story", "bag_sell", "legion_leave", "campaign_treasure",
                                            "tavern_recruit"};
    std::vector<Walk> chosen;
    std::ranges::copy_if(walks(), std::back_inserter(chosen), [&](const Walk& walk) {
        return walk.from != Walk::From::Icon &&
               (std::getenv("PHONES") || std::ranges::count(kAlways, walk.name));
    });
    return chosen;
}

using WalksOnPhones = testing::TestWithParam<std::tuple<Walk, PhoneLine>>;

TEST_P(WalksOnPhones, ComeToTheSameEnd) {
    const auto& [walk, line] = GetParam();
    Sightseer sightseer;
    walk.take(sightseer, line.quality);
}

INSTANTIATE_TEST_SUITE_P(Every, WalksOnPhones,
                         testing::Combine(testing::ValuesIn(walksOnPhones()), testing::ValuesIn(kPhoneLines)),
                         [](const auto& each) {
                             return fmt::format("{}_{}", std::get<0>(each.param).name,
                                                std::get<1>(each.param).name);
                         });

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
