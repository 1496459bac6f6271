/*
 * Plays the road to the first victory once for each kind of trouble, which strikes anew before
 * every station. Stations are retried when the player gets lost, and at the end the client's data
 * has to equal the server's. That shows that neither lost nor repeated requests have left the two
 * apart.
 */
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "localserver/role/NewRole.h"
#include "tables/campaign/qyForceSetTable.h"
#include "testbed/Road.h"
#include "tests/gamelogic/InGame.h"

namespace {

constexpr int kFirstLevel = 10001;

struct Trouble {
    const char* name;
    void (*strike)(LocalGame& game);
};

// Lambdas without captures turn into the plain function pointers of `strike`. Names become parts
// of test names, so they have to be unique and made of letters, digits or underscores.
constexpr Trouble kTroubles[] = {
    {"ConnectionKilled", [](LocalGame& game) { game.lines().cut(); }},
    {"HangsUpInsteadOfAnswering", [](LocalGame& game) { game.switches().hangUpNext = true; }},
    {"Refuses", [](LocalGame& game) { game.switches().refuseNext = EErrorCode::Unknown; }},
    {"AnswersNothing", [](LocalGame& game) { game.switches().dropNext = true; }},
    {"AnswersGarbage", [](LocalGame& game) { game.switches().replaceNext = "<html>\xff{]"; }},
    {"AnswersAnotherQuestion",
     [](LocalGame& game) {
         // Well-formed, unlike the garbage above, but with a name and values of its own.
         game.switches().replaceNext =
             R"({"Name": "WS_GameLevel_FightResult_Ack", "Body": {"RetData": {"Wealth": 7, "Result": 3}}})";
     }},
    {"Background",
     [](LocalGame& game) {
         // The line is cut while the game is in the background, so the client finds it gone when
         // it returns.
         game.client().onLifecycle(engine::Lifecycle::EnteredBackground);
         game.lines().cut();
         game.player.rest(20);
         game.client().onLifecycle(engine::Lifecycle::EnteredForeground);
         game.player.rest(2);
     }},
};

/// The first victory, with the same trouble at every station.
class TroubledRoad : public testing::TestWithParam<Trouble> {
protected:
    /// A player who doesn't get on tries again, for as long as a line may take to be left.
    void walkTo(const Station& station) {
        // Three tries in all: the first two swallow `Lost`, the last lets it out to fail the test.
        for (int tries = 0; tries < 2; ++tries) {
            try {
                return station.reach(game.player);
            } catch (const Lost&) {
            }
        }
        station.reach(game.player);
    }

    LocalGame game;
};

TEST_P(TroubledRoad, LeadsToTheVictoryWhichIsPaidOnce) {
    allowWarnings("is no message");
    allowWarnings("comes before the game login");
    for (const Station& station : road()) {
        SCOPED_TRACE(station.name);
        // Struck before the walk, so that the trouble meets what this station asks for.
        GetParam().strike(game);
        ASSERT_NO_THROW(walkTo(station));
    }
    // Leaves time for what is still under way before both sides are compared.
    game.player.rest(30);

    const GameData& server = game.role().game;
    EXPECT_EQ(g_GameData.Wealth.written(), server.Wealth.written());
    EXPECT_EQ(toValue(g_GameData.BaseInfo), toValue(server.BaseInfo));
    EXPECT_EQ(toValue(g_GameData.BagItemList), toValue(server.BagItemList));
    const ForceLevel* level = g_Self->kWarPathHandler->getLevelInfo(ELevelType::Normal, 1, kFirstLevel);
    ASSERT_TRUE(level);
    EXPECT_EQ(level->StarCount, 3);
    // A fight reported again after a lost answer must not count as a second one.
    EXPECT_EQ(level->FightCount, 1);
}

INSTANTIATE_TEST_SUITE_P(Server, TroubledRoad, testing::ValuesIn(kTroubles),
                         [](const auto& each) { return each.param.name; });

}  // namespace
