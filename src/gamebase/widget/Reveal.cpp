/*
 * Each node shrinks to nothing and grows back to its own scale after its wait. All sequences share
 * one lock, so touches stay locked until the last ends.
 */
#include "gamebase/widget/Reveal.h"

void reveal(const std::vector<Node*>& things, double secondsBetween) {
    const auto lock = std::make_shared<engine::TouchLock>("things pop up");
    double start = 0;
    for (Node* thing : things) {
        const float x = thing->scaleX(), y = thing->scaleY();
        thing->setScale(0);
        thing->run(
            sequence(engine::wait(start), easeBackOut(engine::scaleTo(0.2, x, y)), engine::call([lock] {})));
        start += secondsBetween;
    }
}
