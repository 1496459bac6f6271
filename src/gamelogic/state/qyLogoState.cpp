/*
 * Plays the logo's timeline on a scene of its own and goes on to the login at whichever comes
 * first: the mark has shrunk, five seconds are over, or the skip button was tapped.
 */
#include "gamelogic/state/qyLogoState.h"

#include "engine/Stage.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamebase/window/qyLayout.h"
#include "gamelogic/scene/whiteFade.h"
#include "gamelogic/state/qyGameStateMachine.h"

namespace {

/// Whatever the layout does.
constexpr double kLongestSeconds = 5;

/// The end of the layout's timeline makes the mark smaller than it began.
bool isFadeOver(qyBaseWnd& logo) { return logo.part("logo").scaleX() < 1; }

}  // namespace

void qyLogoState::onEnter() {
    const auto scene = make<Node>();
    addScreenBorders(*scene);
    engine::Stage::instance().runScene(scene);
    fadeFromWhite(*scene);
    logo_ = createWnd<qyBaseWnd>("login/logo");
    logo_->show(scene.get());
    logo_->layout()->play("Default Timeline", logo_->root());
    secondsLeft_ = kLongestSeconds;
    // Only empties the countdown. The switch follows in onUpdate, so the window isn't destroyed
    // while its own button is being handled.
    logo_->onTap("btnSkip", [this] { secondsLeft_ = 0; });
}

void qyLogoState::onExit() { std::exchange(logo_, nullptr)->freeDestroy(); }

void qyLogoState::onUpdate(double seconds) {
    secondsLeft_ -= seconds;
    // The switch calls onExit, which takes logo_ away: nothing after it may use the logo.
    if (secondsLeft_ <= 0 || isFadeOver(*logo_)) g_GameStateMachine->setStateImmediate(GameState_Login);
}
