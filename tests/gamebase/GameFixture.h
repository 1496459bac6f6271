#pragma once
#include "base/event/qyGameEventMgr.h"
#include "gamebase/Ui.h"
#include "gamebase/window/FrameClock.h"
#include "gamebase/window/passOverSecondTap.h"
#include "tests/engine/StageFixture.h"

/// A running scene for windows and widgets: with events, and frames of 1/30 s.
class GameTest : public StageTest {
protected:
    GameTest() { g_GameEventMgr = createGameEventMgr(); }
    ~GameTest() override {
        stage.runScene(nullptr);
        g_GameEventMgr.reset();
    }
    void runSeconds(double seconds) {
        constexpr double kFrame = 1.0 / 30;
        for (double left = seconds; left > kFrame / 2; left -= kFrame) {
            g_FrameClock.advance(kFrame);
            stage.step(kFrame);
        }
    }
    /// What the toast on the screen says.
    std::string toast() const {
        const auto* label = scene->find<Label>("lbContent");
        return label ? label->text() : "";
    }
    /// Not so soon after the last one that it wouldn't count.
    void tap(engine::Vec2 position) {
        while (isSecondTapPassedOver()) runSeconds(0.1);
        StageTest::tap(position);
    }
    /// A tap on the middle of a control.
    void tapOn(std::string_view name) {
        const engine::Node* control = scene->find(name);
        ASSERT_TRUE(control) << name;
        const engine::Size size = control->contentSize();
        tap(control->toWorld({size.width / 2, size.height / 2}));
    }
};
