/*
 * Swallows unwanted taps with an invisible node in the scene that gets touches before the others
 * and removes itself after a pause. g_shield holds it weakly, so its end also ends the answer of
 * isSecondTapPassedOver().
 */
#include "gamebase/window/passOverSecondTap.h"

#include "engine/Stage.h"
#include "engine/sinceTouch.h"
#include "gamebase/Ui.h"

namespace {

constexpr double kLongestPause = 0.25;
constexpr float kFingertip = 40;
constexpr int kBeforeAllOthers = -1000;

constexpr double kByItselfAfter = 1;
/// Until people have seen what came by itself, their taps are meant for what was there before.
constexpr double kTimeToSee = 0.5;

/// Takes the touches that don't count, while it lives.
std::weak_ptr<Node> g_shield;

}  // namespace

bool movesByItself() { return engine::secondsSinceTouch() > kByItselfAfter; }

void passOverSecondTap() {
    Node* scene = engine::Stage::instance().scene();
    if (!scene) return;
    // An earlier shield goes first, so that its longer or shorter pause doesn't overlap the new
    // one.
    letNextTapCount();
    const bool isByItself = movesByItself();
    auto* shield = addNew<Node>(*scene);
    const auto isPassedOver = [isByItself,
                               last = engine::Stage::instance().touchPosition()](const engine::Touch& touch) {
        // The distance is taken from the touch before the shield: 30 aside and 30 up is about 42,
        // so that tap counts.
        return isByItself || std::hypot(touch.start.x - last.x, touch.start.y - last.y) < kFingertip;
    };
    shield->setTouchHandler(isPassedOver, {.priority = kBeforeAllOthers, .everywhere = true});
    const double pause = isByItself ? kTimeToSee : kLongestPause;
    // A strong pointer here would let the action keep its own node alive.
    shield->run(sequence(engine::wait(pause), engine::call([shield = shield->weak()] {
                             if (const NodePtr done = shield.lock()) done->remove();
                         })));
    g_shield = shield->weak();
}

void letNextTapCount() {
    if (const NodePtr shield = g_shield.lock()) shield->remove();
}

bool isSecondTapPassedOver() { return !g_shield.expired(); }
