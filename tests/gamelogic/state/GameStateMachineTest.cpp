/*
 * Drives the state machine by hand with a manual clock and reads what happened from a shared log.
 * Recorder states write their entries and exits there, and services add their own lines or frame
 * times, so a test can check order as well as result. A switch happens at once through
 * setStateImmediate() or is kept by SetState() until the next update(). The other tests deal with
 * the passing of seconds, the background and touch locks.
 */
#include <gmock/gmock.h>

#include "engine/Stage.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "platform/Clock.h"
#include "tests/Warnings.h"

namespace {

using ::testing::ElementsAre;

struct GameStateMachineTest : ::testing::Test {
    struct Recorder : GameState {
        Recorder(std::vector<std::string>& into, std::string called) : log(into), name(std::move(called)) {}
        void onEnter() override { log.push_back("enter " + name); }
        void onExit() override { log.push_back("exit " + name); }
        void onUpdate(double) override {
            if (updating) updating();
        }
        std::vector<std::string>& log;
        std::string name;
        std::function<void()> updating;
    };

    Recorder& add(GameStateId id, std::string name) {
        auto state = std::make_unique<Recorder>(log, std::move(name));
        // The reference is taken before the pointer is moved away, and is good for as long as the
        // machine keeps the state.
        Recorder& added = *state;
        machine.RegisterState(id, std::move(state));
        return added;
    }

    platform::ManualClock clock;
    std::vector<std::string> log;
    // Declared after the log, and so destroyed before it, because the recorders it owns hold a
    // reference to the log.
    qyGameStateMachine machine;
};

TEST_F(GameStateMachineTest, SwitchesNowOrWithTheNextUpdate) {
    expectWarning("There is no game state");
    add(GameState_Login, "login");
    add(GameState_Scene, "scene");
    machine.setStateImmediate(GameState_Login);
    // Switching to the current state does nothing, so the log holds a single "enter login".
    machine.setStateImmediate(GameState_Login);
    machine.SetState(GameState_Scene);
    EXPECT_EQ(machine.getCurrStateId(), GameState_Login);
    machine.update();
    EXPECT_EQ(machine.getCurrStateId(), GameState_Scene);
    EXPECT_THAT(log, ElementsAre("enter login", "exit login", "enter scene"));

    machine.SetState(GameState_Login);
    machine.SetState(GameState_Logo);  // replaces the wish, though nobody registered a logo
    machine.update();
    machine.setStateImmediate(GameState_Logo);
    EXPECT_EQ(machine.getCurrStateId(), GameState_Scene);
}

TEST_F(GameStateMachineTest, ASwitchFromInsideAnUpdateRunsTheRestOfTheFrame) {
    // The switch happens in the middle of login's own update, and the service must still run in
    // that same frame.
    add(GameState_Login, "login").updating = [&] { machine.setStateImmediate(GameState_Scene); };
    add(GameState_Scene, "scene");
    machine.addService([&](double) { log.push_back("service"); });
    machine.setStateImmediate(GameState_Login);
    machine.update();
    EXPECT_THAT(log, ElementsAre("enter login", "exit login", "enter scene", "service"));
}

TEST_F(GameStateMachineTest, ACountdownToAMomentOfTheServersSkipsNoSecond) {
    qyTimeHandler time;
    for (int answer = 0; answer < 5; ++answer) {
        // Shifts the server's time against the client's by another fraction of a second in each of
        // the five rounds.
        clock.advance(0.21);  // it comes at any time
        machine.update();
        time.setServerTime(1000);
        for (int left = 60; left > 0;) {
            clock.advance(0.034);
            machine.update();
            // A passed second must fall in the first frame after a whole second of the server's
            // time: the first gives 59, the next 58. The countdown sits inside the EXPECT, which
            // evaluates it once, and it also ends the loop.
            if (machine.isOneSecondPassed()) EXPECT_EQ(std::ceil(1060 - time.getServerTime()), --left);
        }
    }
}

TEST_F(GameStateMachineTest, StandsStillInTheBackgroundAndThenSeesTheWholeTime) {
    std::vector<double> frames;
    machine.addService([&](double seconds) { frames.push_back(seconds); });
    machine.update();
    machine.appDidEnterBackground();
    clock.advance(10);
    // In the background this update reaches no service. The ten seconds arrive in one piece with
    // the first update afterwards, hence the frames 0 and 10.
    machine.update();
    machine.appWillEnterForeground();
    machine.update();
    EXPECT_THAT(frames, ElementsAre(0, 10));
    EXPECT_TRUE(machine.isOneSecondPassed());
}

TEST_F(GameStateMachineTest, ASwitchEndsEveryTouchLock) {
    add(GameState_Login, "login");
    // Lives until the end of the test, so it is the switch and not its destructor that frees the
    // touches.
    const engine::TouchLock forgotten("test");
    ASSERT_TRUE(engine::Stage::instance().touchesLocked());
    machine.setStateImmediate(GameState_Login);
    EXPECT_FALSE(engine::Stage::instance().touchesLocked());
}

}  // namespace
