#include <random>

#include "testbed/Road.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/WayHome.h"

namespace {

/// MONKEYS=200 lets more of them loose.
int countMonkeys() {
    const char* wanted = std::getenv("MONKEYS");
    return wanted ? std::atoi(wanted) : 4;
}

/// Taps, drags and presses whatever there is, without waiting for anything, over a line that now and then
/// fails. Under the sanitizers, what is used after its end shows here.
class Monkey : public InGame, public testing::WithParamInterface<int> {
protected:
    /// Every second one is a veteran in the city, the others begin before or in their first battle.
    void SetUp() override {
        if (GetParam() % 2 == 1) return game.enterGame(Start::Veteran);
        game.enterGame();
        travel(player, {"campaign", "chapter", "level", "formation"});
        if (GetParam() % 4 == 2) travel(player, {"battle-talk"});
    }

    void doSomething() {
        const int what = below(100);
        if (what < 72) return tapAnyControl();
        if (what < 78) return moveOtherFinger();
        if (what < 86) return player.drag(anywhere(), anywhere());
        if (what < 90) return player.tapAt(anywhere());
        if (what < 93) return player.pressBack();
        if (what < 96) return player.rest(below(40));
        if (what < 97) return game.lines().cut();
        if (what < 98) return void(game.switches().dropNext = true);
        if (what < 99) return void(game.switches().refuseNext = EErrorCode::NotEnoughTili);
        game.client().onLifecycle(engine::Lifecycle::EnteredBackground);
        player.rest(1);
        game.client().onLifecycle(engine::Lifecycle::EnteredForeground);
    }

private:
    int below(int limit) { return static_cast<int>(dice_() % static_cast<unsigned>(limit)); }
    Vec2 anywhere() { return {static_cast<float>(below(1480)), static_cast<float>(below(720))}; }
    /// It comes, moves or lifts, whatever the first one does.
    void moveOtherFinger() {
        constexpr engine::FingerId kOther = 5;
        engine::Stage::instance().touch(engine::TouchPhase(below(3)), anywhere(), kOther);
    }
    void tapAnyControl() {
        std::vector<Vec2> places;
        collectControls(*engine::Stage::instance().scene(), places);
        if (!places.empty()) player.tapAt(places[below(std::ssize(places))]);
        player.rest(below(4) * 0.2);
    }

    std::mt19937 dice_{static_cast<unsigned>(GetParam())};
};

TEST_P(Monkey, BreaksNothingAndAlwaysFindsHome) {
    for (int step = 0; step < 400; ++step) doSomething();

    game.switches() = {};
    WayHome(player).find();
    g_GameStateMachine->setStateImmediate(GameState_Login);
    player.waitForWindow("qyLoginWnd");
}

INSTANTIATE_TEST_SUITE_P(Seed, Monkey, testing::Range(0, countMonkeys()));

}  // namespace
