/*
 * Locks touches for ten seconds at most and adds a hidden circle to the scene, which shows after
 * 1.25 seconds and then turns. setShown drops the old lock and circle first, so a repeated call
 * starts afresh; without a scene nothing is locked.
 */
#include "gamebase/widget/qyNetTipConnecting.h"

#include "engine/Action.h"
#include "engine/Stage.h"
#include "gamebase/window/qyLayout.h"

namespace {

using namespace engine;

constexpr double kUntilSeen = 1.25;
constexpr double kLongestLock = 10;

}  // namespace

void qyNetTipConnecting::setShown(bool shown) {
    lock_.reset();
    if (circle_) std::exchange(circle_, nullptr)->remove();
    Node* scene = Stage::instance().scene();
    if (!shown || !scene) return;

    lock_.emplace("waiting for an answer", kLongestLock);
    circle_ = make<Sprite>("image/common/loading.png");
    const Size frame = Stage::instance().frameSize();
    circle_->setPosition(frame.width / 2, frame.height / 2);
    circle_->setScale(screenLayout().SCALE);
    circle_->setVisible(false);
    circle_->run(sequence(wait(kUntilSeen), showNode(), forever(rotateBy(1, -360))));
    scene->addChild(circle_, ZORDER_TOP);
}
