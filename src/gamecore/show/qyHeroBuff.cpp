/*
 * Shows the effects of a unit's buffs at one slot, a single skeleton at a time. showBuffEffect()
 * lists a buff in worn_ and show() puts it up; from then on refresh() moves it with its bone, lets
 * it play its exit and calls takeTurns(), which drops ended buffs and passes to the next. The end
 * of a buff isn't reported here: isHeld() asks the battle. place_ is null until the first show(),
 * so refresh() must do nothing while the node is hidden.
 */
#include "gamecore/show/qyHeroBuff.h"

#include "battle/Battle.h"
#include "engine/Action.h"
#include "gamecore/show/ZOrder.h"
#include "gamecore/show/qyHeroView.h"

using namespace engine;

qyHeroBuff::qyHeroBuff(const qyHeroView& unit, EBuffSlot slot) : unit_(unit), slot_(slot) {
    setCascadesOpacity(true);
    setVisible(false);
}

qyHeroBuff::~qyHeroBuff() { hide(); }

bool qyHeroBuff::isHeld(const Worn& worn) const {
    return unit_.hero.battle.buffs.heroHasBuff(unit_.hero, worn.buffId);
}

void qyHeroBuff::showBuffEffect(int buffId, const std::string& effect) {
    // A buff has one entry, so a repeated one moves to the end with its new effect. If just that
    // is showing already, its animation and its second go on undisturbed.
    std::erase_if(worn_, [&](const Worn& worn) { return worn.buffId == buffId; });
    worn_.push_back({buffId, effect});
    if (!isVisible() || hasExited_ || shown_.buffId != buffId || shown_.effect != effect) show(worn_.back());
}

void qyHeroBuff::flare(int buffId, std::string_view sequence) {
    const auto worn = std::ranges::find(worn_, buffId, &Worn::buffId);
    if (worn == worn_.end()) return;
    show(*worn);
    if (skeleton_->play(sequence, false)) skeleton_->queue("animation", true);
}

void qyHeroBuff::show(const Worn& worn) {
    // Buffs with the same effect share the running skeleton, and only the buff and its second
    // change. After an exit the skeleton has to be set up anew.
    const bool isSameEffect = isVisible() && shown_.effect == worn.effect && !hasExited_;
    shown_ = worn;
    shownSince_ = 0;
    if (isSameEffect) return;
    hide();
    setVisible(true);

    const qyBuffEffectRecord& place = g_BuffEffectTable.getPlace(worn.effect);
    place_ = &place;
    skeleton_ = createPooledAnimation(fmt::format("animation/buff/{0}/{0}", worn.effect));
    addChild(skeleton_);
    skeleton_->setVisible(true);
    skeleton_->setCascadesOpacity(true);
    skeleton_->setScale(static_cast<float>(place.scale));
    if (place.comesAndGoes) skeleton_->play("enter", false);
    Track* track = place.comesAndGoes ? skeleton_->queue("loop", true) : skeleton_->play("animation", true);
    if (track) track->speed = place.speed;
    skeleton_->run(fadeIn(0.2));
    setPosition(placeOf(place));
    const bool faces = slot_ == EBuffSlot::Front || slot_ == EBuffSlot::Body || place.facing;
    setMirrored(unit_.facesRight() && !place.unturned && faces);
    setZOrder(slot_ == EBuffSlot::Ground && !place.raised ? ZORDER_BOTTOM : ZORDER_FIELD_TOP - 1);
}

void qyHeroBuff::hide() {
    setVisible(false);
    hasExited_ = false;
    if (skeleton_) skeleton_->remove();
    skeleton_.reset();
}

Vec2 qyHeroBuff::placeOf(const qyBuffEffectRecord& place) const {
    if (!place.bone.empty()) return unit_.findBonePosition(place.bone);
    const auto y = static_cast<float>(place.y.value_or(0));
    switch (slot_) {
        case EBuffSlot::Head:
            return {0, place.fromFeet ? y : unit_.getHudHpHeight() + 30 + y};
        case EBuffSlot::Front: {
            // Without an x and y of its own, an effect before a unit that faces left, with a HUD
            // height of 200, stands at (-30, 100).
            const auto x = static_cast<float>(place.x.value_or(30));
            return {unit_.facesRight() ? x : -x, place.y ? y : unit_.getHudHpHeight() / 2};
        }
        default:
            return {0, y};
    }
}

void qyHeroBuff::takeTurns() {
    std::erase_if(worn_, [this](const Worn& worn) { return !isHeld(worn); });
    if (worn_.empty()) return hide();
    // With A, B and C worn and C shown, the search steps past the end and A follows. A shown buff
    // that was just dropped isn't found, which leads to the first one too.
    auto next = std::ranges::find(worn_, shown_.buffId, &Worn::buffId);
    if (next != worn_.end()) ++next;
    show(next == worn_.end() ? worn_.front() : *next);
}

/// An effect with an exit plays it when its buff ends, though not at the end of the battle.
bool qyHeroBuff::isLeaving() {
    if (isHeld(shown_) || unit_.hero.battle.isFinished()) return false;
    if (!place_->comesAndGoes) return false;
    // The exit starts once, though this is asked every frame. The answer stays true until
    // hideNode() hides the skeleton, which keeps refresh() from taking turns too early.
    if (!std::exchange(hasExited_, true)) {
        skeleton_->play("exit", false);
        skeleton_->run(sequence(wait(skeleton_->duration("exit")), hideNode()));
    }
    return skeleton_->isVisible();
}

void qyHeroBuff::refresh(double seconds) {
    if (!isVisible()) return;
    if (!place_->bone.empty()) setPosition(placeOf(*place_));
    if (isLeaving()) return;
    shownSince_ += seconds;
    if (shownSince_ >= 1 || !isHeld(shown_)) takeTurns();
}
