/*
 * Shows a combo from the tap prompt to the fading of its blow count. showQteFx places the ring on
 * the target, showEval puts the grade above it, and hitShowCombo counts the blows. updateQte then
 * takes down what the battle's qte no longer backs. A tap changes nothing here by itself: it goes
 * to the battle as an order.
 */
#include "gamelogic/combat/CombatCombo.h"

#include "base/text/qyLanguage.h"
#include "battle/Battle.h"
#include "gamecore/show/CombatShow.h"
#include "gamelogic/combat/qyCombatSystem.h"

using namespace engine;

namespace {

constexpr float kWidestRing = 2.8F;
constexpr Vec2 kEvalAboveRing{0, 100};

struct EvalLook {
    EQTEEval grade;
    int text;
    std::string_view color;
    /// Of the picture that tells what the next blow gains.
    std::string_view damage;
};
constexpr EvalLook kLooks[] = {
    {EQTEEval::Bad, 22100, "gray", ""},
    {EQTEEval::Good, 22101, "green", "damage_11"},
    {EQTEEval::Great, 22102, "blue", "damage_13"},
    {EQTEEval::Perfect, 22103, "gold", "damage_15"},
};

// The result of find is dereferenced unchecked, so a grade needs a row in kLooks before it may
// come here.
const EvalLook& lookOf(EQTEEval grade) { return *std::ranges::find(kLooks, grade, &EvalLook::grade); }

void pop(Node& node) {
    node.stopActions();
    node.run(sequence(scaleTo(0.125, 1.5F), scaleTo(0.1, 0.9F), scaleTo(0.1, 1)));
}

}  // namespace

CombatCombo::CombatCombo(Parts& screen)
    : screen_(screen), ring_(screen.part("layerQte")), count_(screen.part("layerQteCombo")) {
    // As the finger comes down: lifting it would take half of the time that a perfect tap has.
    screen_.part<Button>("btnQte").on(ControlEvent::Down,
                                      [] { g_CombatSystem->battle()->order(BattleOrder::Kind::Tap); });
}

void CombatCombo::refresh() {
    for (Node* each : {&ring_, &count_, &screen_.part("layerQteEval")}) {
        each->stopActions();
        each->setVisible(false);
    }
}

void CombatCombo::updateQte() {
    const qyCombatQte& qte = g_CombatSystem->battle()->qte;
    if (!qte.isRingShown()) ring_.setVisible(false);
    if (ring_.isVisible()) ring_.setFrozen(g_CombatSystem->isPaused());
    // The exchange starts the farewell once per count; without it, later updates would add more of
    // them while the first still runs.
    if (count_.isVisible() && !qte.isRunning() && !std::exchange(isCountLeaving_, true))
        count_.run(sequence(wait(1), fadeOut(0.25), hideNode()));
}

void CombatCombo::showQteFx(const qyHero& target, double seconds) {
    const qyHeroView* unit = g_CombatSystem->show()->viewOf(target);
    if (!unit) return;
    ring_.setPosition(unit->getFocusPos());
    ring_.setVisible(true);
    screen_.setShown("btnQte", true);
    Node& circle = screen_.part("qteCircle");
    circle.stopActions();
    // The last ring ended at scale 1, so the circle is widened again before it shrinks back to 1
    // in exactly the given seconds.
    circle.setScale(kWidestRing);
    circle.run(scaleTo(seconds, 1));
}

void CombatCombo::showEval(EQTEEval grade) {
    screen_.setShown("btnQte", false);
    if (grade > EQTEEval::Bad) g_CombatSystem->show()->cameraShake.shake();
    auto& words = screen_.part<Label>("layerQteEval");
    words.setText(getStringTable(lookOf(grade).text));
    words.setColor(styleColor(lookOf(grade).color));
    // Relies on showQteFx having placed the ring for this target.
    words.setPosition(ring_.position() + kEvalAboveRing);
    words.setVisible(true);
    words.setScale(2.4F);
    words.stopActions();
    words.run(
        sequence(together(fadeIn(0.1), easeBackOut(scaleTo(0.2, 1))), wait(0.6), fadeOut(0.2), hideNode()));
}

void CombatCombo::hitShowCombo(int blows) {
    screen_.setDigits("lbCombo", blows);
    pop(screen_.part("comboCount"));
    if (const std::string_view damage = lookOf(g_CombatSystem->battle()->qte.getEval()).damage;
        !damage.empty()) {
        screen_.setPicture("spriteComboDamage", fmt::format("image/combat/battleui/combo/{}.png", damage));
        pop(screen_.part("spriteComboDamage"));
    }
    // A hidden count fades in from nothing, while one that is already fading out rises from the
    // opacity it has.
    if (!count_.isVisible()) count_.setOpacity(0);
    count_.setVisible(true);
    // Drops a farewell under way, whose last step would hide the count in the middle of the new
    // combo.
    count_.stopActions();
    count_.run(fadeTo(0.25, 255));
    isCountLeaving_ = false;
}
