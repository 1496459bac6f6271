#include "platform/Log.h"
#include "protocol/Frame.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/Possessions.h"
#include "tests/gamelogic/Twister.h"
#include "tests/gamelogic/WayHome.h"

// Walks over lines on which a twisted copy comes before many a message. The true one follows, so that most
// walks get far and bring many windows in front of the rubbish. Where they end doesn't matter: nothing may
// break, nobody may own less than nothing, and the player must be able to leave.
namespace {

constexpr double kLongestWalk = 180;

class Mutations : public testing::TestWithParam<int> {
protected:
    /// A forgotten lock ends by itself after some seconds, and only the log tells.
    Mutations() {
        sink_ = platform::setLogSink([this](platform::LogLevel level, std::string_view line) {
            if (line.find("lasted too long") != line.npos) ADD_FAILURE() << line << " after " << last_;
            sink_(level, line);
        });
    }
    ~Mutations() override { platform::setLogSink(sink_); }

    /// Twists some messages of one side; answers how many.
    int takeWalk(const Walk& walk, bool twistsAnswers) {
        int twisted = 0;
        LocalGame game;
        game.switches().prepareRole = walk.prepareRole;
        game.enterGame(walk.from == Walk::From::Veteran    ? Start::Veteran
                       : walk.from == Walk::From::Beginner ? Start::Beginner
                                                           : Start::Newcomer);
        const DirectLines::Frames forerunner = [&](const std::string& text) -> std::vector<std::string> {
            std::vector<std::string> rubbish;
            for (const auto frame = readFrame(text); frame && twister_.happens(60);) {
                Value body = frame->body;
                twister_.twist(twistsAnswers && body.has("RetData") ? body.member("RetData") : body);
                rubbish.push_back(writeFrame(frame->id, body));
                last_ = fmt::format("{}: {}", walk.name, rubbish.back().substr(0, 300));
            }
            twisted += static_cast<int>(rubbish.size());
            return rubbish;
        };
        (twistsAnswers ? game.lines().beforeAnswer : game.lines().beforeRequest) = forerunner;
        Sightseer sightseer;
        try {
            sightseer.follow(game.player);
            endAfter(kLongestWalk, game.player);
            walk.steps(game, sightseer);
        } catch (const Lost&) {
        }
        game.player.afterEachFrame = nullptr;
        game.lines().beforeAnswer = game.lines().beforeRequest = nullptr;
        EXPECT_TRUE(isSound(game.role())) << last_;
        leave(game, walk.from);
        return twisted;
    }

    /// Rubbish can make a patient player wait for hours.
    static void endAfter(double seconds, Traveller& player) {
        player.afterEachFrame = [seconds, before = player.afterEachFrame]() mutable {
            before();
            seconds -= Traveller::kFrame;
            if (seconds < 0) throw Lost("The walk has taken long enough");
        };
    }

    void leave(LocalGame& game, Walk::From from) {
        try {
            // A story ends only where it leads to.
            if (from != Walk::From::Beginner) WayHome(game.player).find();
            game.player.waitFor("touches to count again",
                                [] { return !engine::Stage::instance().touchesLocked(); });
            g_GameStateMachine->setStateImmediate(GameState_Login);
            game.player.waitForWindow("qyLoginWnd");
        } catch (const Lost& lost) {
            ADD_FAILURE() << lost.what() << " after " << last_;
        }
    }

    Twister twister_{GetParam()};
    std::string last_;
    platform::LogSink sink_;
};

TEST_P(Mutations, BreakNothing) {
    allowWarnings();
    for (int twisted = 0, turn = 0; twisted < mutationsARun(); ++turn) {
        const Walk& walk =
            walks()[static_cast<std::size_t>(twister_.below(static_cast<int>(walks().size())))];
        if (walk.from != Walk::From::Icon) twisted += takeWalk(walk, turn % 2 == 0);
    }
}

INSTANTIATE_TEST_SUITE_P(Seed, Mutations, testing::Range(0, kTwisters));

}  // namespace
