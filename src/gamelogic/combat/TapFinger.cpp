#include "gamelogic/combat/TapFinger.h"

#include "gamebase/widget/qyUIEffect.h"
#include "gamelogic/combat/qyCombatSystem.h"

TapFinger::TapFinger(Node& finger) : finger_(finger) {
    qyUIEffect::createArrowMoveAction(Parts(finger).part("finger"), {-16, 16}, 0.4);
}

void TapFinger::update(bool points) {
    if (points && !finger_.isVisible()) finger_.run(engine::fadeIn(0.3));
    // Again in each frame: a window over the battle lets it go on as it closes.
    if (points && !g_CombatSystem->isPaused()) g_CombatSystem->pause();
    finger_.setVisible(points);
}

void TapFinger::followed() {
    if (!finger_.isVisible()) return;
    finger_.setVisible(false);
    g_CombatSystem->resume();
}
