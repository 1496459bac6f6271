#include "gamelogic/guide/qyGuide.h"
#include "platform/Log.h"
#include "protocol/Frame.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/Possessions.h"
#include "tests/gamelogic/Twister.h"
#include "tests/gamelogic/WayHome.h"

// Walks over lines on which rubbish comes before many a message. The true one mostly follows, so that most
// walks get far and bring many windows in front of the rubbish. Where they end doesn't matter: nothing may
// break or take long, nobody may own less than nothing, and the player must be able to leave.
namespace {

constexpr double kLongestWalk = 180;
/// Of processor time for a frame, however the tests are built.
constexpr double kLongestFrame = 3;

/// Complains of frames for which the game would stand still.
class Watchman : public Sightseer {
public:
    explicit Watchman(const std::string& last) : last_(last) {}

private:
    void onOpened(const std::string&, double seconds) override { onFrame(seconds); }
    void onFrame(double seconds) override {
        if (seconds > kLongestFrame) ADD_FAILURE() << "A frame took " << seconds << " s after " << last_;
    }
    const std::string& last_;
};

constexpr int kLastGuidedLevel = 5;
/// In percent of the answers before which rubbish came.
constexpr int kTruthsMissing = 5;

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
        const auto rubbishLike = [&](const std::string& text) {
            std::vector<std::string> rubbish;
            for (const auto frame = readFrame(text); frame && twister_.happens(60);) {
                Value body = frame->body;
                twistsAnswers ? spoilAnswer(body) : twister_.twist(body);
                rubbish.push_back(writeFrame(frame->id, body));
                last_ = fmt::format("{}: {}", walk.name, rubbish.back().substr(0, 300));
            }
            twisted += static_cast<int>(rubbish.size());
            return rubbish;
        };
        const auto withoutSomeTruth = [&](const std::string& text) {
            std::vector<std::string> answers = rubbishLike(text);
            if (answers.empty() || !twister_.happens(kTruthsMissing)) answers.push_back(text);
            return answers;
        };
        if (twistsAnswers)
            game.lines().insteadOfAnswer = withoutSomeTruth;
        else
            game.lines().beforeRequest = rubbishLike;
        Watchman watchman(last_);
        try {
            watchman.follow(game.player);
            endAfter(kLongestWalk, game.player);
            walk.steps(game, watchman);
        } catch (const Lost&) {
        }
        game.player.afterEachFrame = nullptr;
        game.lines().insteadOfAnswer = game.lines().beforeRequest = nullptr;
        EXPECT_TRUE(isSound(game.role())) << last_;
        leave(game, walk.from);
        return twisted;
    }

    void spoilAnswer(Value& body) {
        if (twister_.happens(5)) return void(body = Value::record({{"RetCode", twister_.below(30000)}}));
        Value& data = body.has("RetData") ? body.member("RetData") : body;
        if (twister_.happens(15)) return twister_.setAllNumbers(data);
        if (twister_.happens(10)) return Twister::emptyAllLists(data);
        twister_.twist(data);
    }

    void leave(LocalGame& game, Walk::From from) {
        try {
            // A story ends only where it leads to, and so does the tutorial. Rubbish can bring any player
            // there.
            const bool isTaught = g_Guide.isGuiding() && g_Self->getLevel() <= kLastGuidedLevel;
            if (from != Walk::From::Beginner && !isTaught) WayHome(game.player).find();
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
