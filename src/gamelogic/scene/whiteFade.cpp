/*
 * Lays a white layer of the frame's size over a scene, fades it out and then removes it.
 */
#include "gamelogic/scene/whiteFade.h"

#include "engine/Action.h"
#include "engine/Stage.h"

namespace {

constexpr double kFadeSeconds = 0.6;

}  // namespace

void fadeFromWhite(Node& scene) {
    auto* white = addNew<ColorLayer>(scene, engine::kWhite, 255, engine::Stage::instance().frameSize());
    white->setZOrder(ZORDER_TOP);
    white->run(engine::sequence(engine::fadeOut(kFadeSeconds), engine::removeNode()));
}
