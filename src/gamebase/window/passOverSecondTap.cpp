#include "gamebase/window/passOverSecondTap.h"

#include "engine/Stage.h"
#include "gamebase/Ui.h"

namespace {

constexpr double kLongestPause = 0.25;
constexpr float kFingertip = 40;
constexpr int kBeforeAllOthers = -1000;

/// Takes the touches that begin where the last one was, while it lives.
std::weak_ptr<Node> g_shield;

}  // namespace

void passOverSecondTap() {
    Node* scene = engine::Stage::instance().scene();
    if (!scene) return;
    letNextTapCount();
    auto* shield = addNew<Node>(*scene);
    const auto isThere = [last = engine::Stage::instance().touchPosition()](const engine::Touch& touch) {
        return std::hypot(touch.start.x - last.x, touch.start.y - last.y) < kFingertip;
    };
    shield->setTouchHandler(isThere, {.priority = kBeforeAllOthers, .everywhere = true});
    shield->run(sequence(engine::wait(kLongestPause), engine::call([shield = shield->weak()] {
                             if (const NodePtr done = shield.lock()) done->remove();
                         })));
    g_shield = shield->weak();
}

void letNextTapCount() {
    if (const NodePtr shield = g_shield.lock()) shield->remove();
}

bool isSecondTapPassedOver() { return !g_shield.expired(); }
