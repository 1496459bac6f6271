/*
 * Shows an energy ball on the field from its appearance until it flies off. The constructor lets
 * it grow in, and a tap orders the rules to gather it but doesn't move it. The flight comes with
 * flyTo, which also takes the node away at its end.
 */
#include "gamelogic/combat/qyCombatEnergyBall.h"

#include "base/text/qyLanguage.h"
#include "battle/Battle.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"

namespace {

constexpr std::string_view kSound = "audio/sound/rise_normal.mp3";
constexpr double kComeAndGoSeconds = 16.0 / 30;

}  // namespace

qyCombatEnergyBall::qyCombatEnergyBall(const EnergyBall& ball)
    : Button("image/combat/battleui/energyball.png") {
    setName("energyBall");
    // The tag carries the ball's id, by which the tap tells the rules which ball is meant.
    setTag(ball.id);
    setPosition(static_cast<float>(ball.position.x), static_cast<float>(ball.position.y));
    setSoundTag(SOUNDTAG_NOSOUND);
    onTap([this] {
        g_CombatSystem->battle()->order(BattleOrder::Kind::Gather, tag());
        g_Audio.playSound(kSound);
        // One order is enough, so further taps are shut off while the rules answer.
        setTouchable(false);
    });
    setScale(0);
    run(easeBackOut(engine::scaleTo(kComeAndGoSeconds, 1)));
    qyUIEffect::runMoveByAction(*this, 12);
    g_Audio.playSound(kSound);
}

void qyCombatEnergyBall::explain() {
    constexpr int kKnownFromLevel = 6, kTextCharge = 22117;
    // From level 6 on the ball comes without words.
    if (g_Self->getLevel() >= kKnownFromLevel) return;
    auto* words = addNew<Label>(*this, getStringTable(kTextCharge), textStyle("bar"));
    words->setName("words");
    words->setPosition(contentSize().width / 2, -12);
}

void qyCombatEnergyBall::flyTo(Vec2 treasure, const EnergyBall& ball) {
    // Left lying until its wave ended; the others were heard when they were picked up.
    if (ball.bursts == kNever) g_Audio.playSound(kSound);
    setTouchable(false);
    // Growing and bobbing must end first, or they would pull at the scale and the place during the
    // flight.
    stopActions();
    // The curve rises 140, crosses at that height and then turns to the treasure. From (100, 50)
    // to (400, 300) it bends by way of (100, 190) and (400, 190).
    const Vec2 above = position() + Vec2{0, 140};
    run(sequence(together(engine::bezierTo(kComeAndGoSeconds, above, {treasure.x, above.y}, treasure),
                          engine::scaleTo(kComeAndGoSeconds, 0.5F)),
                 engine::removeNode()));
}
