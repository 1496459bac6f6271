/*
 * Throws coins from a unit to a point shared by the burst. A burst holds one of the slots in
 * bursting_ until its last coin is gone; with none free, emitGold() does nothing, not even the
 * sound.
 */
#include "gamecore/show/qyHeroGoldEmitter.h"

#include "base/util/qyUtil.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "gamebase/audio/qyAudioSystem.h"

using namespace engine;

static Vec2 somewhere(int fromX, int toX, int fromY, int toY) {
    return {static_cast<float>(qyUtil::random(fromX, toX)), static_cast<float>(qyUtil::random(fromY, toY))};
}

ActionPtr qyHeroGoldEmitter::flight(Vec2 from, Vec2 to, double after) {
    const double dx = to.x - from.x, dy = to.y - from.y;
    // A distance of 500 gives 2 * 250000 / 250000 = 2 seconds, and the easing is then 4 instead of
    // 2.
    const double seconds = 2 * (dx * dx + dy * dy) / 250'000;
    return sequence(wait(after), fadeIn(0.125),
                    together(easeIn(bezierTo(seconds, from + somewhere(-100, 100, -100, 100),
                                             to + somewhere(-100, 0, -100, 50), to),
                                    seconds > 1 ? 2 * seconds : 2),
                             rotateBy(1.5, 360)));
}

void qyHeroGoldEmitter::emitGold() {
    const auto free = std::ranges::find(bursting_, false);
    if (free == bursting_.end()) return;
    *free = true;
    const Vec2 from{0, height_}, to = somewhere(-30, 0, 430, 450);
    const int count = qyUtil::random(5, 10);
    for (int i = 1; i <= count; ++i) {
        auto* coin = addNew<Sprite>(*this, "image/common/money_food.png");
        coin->setOpacity(0);
        coin->setPosition(from + somewhere(-50, 50, -30, 30));
        // The flights of a burst last equally long, as they share from and to, so the coin with
        // the longest wait ends last and can free the slot.
        const bool isLast = i == count;
        coin->run(sequence(flight(from, to, i * 0.1), call([free, isLast] {
                               if (isLast) *free = false;
                           }),
                           removeNode()));
    }
    g_Audio.playSound("audio/sound/effect_gold.mp3");
}
