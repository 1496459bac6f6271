/*
 * Shows one pick in a slot and handles its touches and animations. pick_ says what the slot holds,
 * while the icon may lag behind it, appearing late in popIn() or still flying after flyTo().
 * empty() is the common reset that undoes either.
 */
#include "gamelogic/bag/recycle/PickSlot.h"

#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/qyMainScene.h"

namespace {

constexpr double kHoldSeconds = 0.3, kPulseSeconds = 0.1, kFlightEase = 0.9;

}  // namespace

PickSlot::PickSlot(Node& slot) : Parts(slot), icon_(part("filled")), home_(icon_.position()) {
    auto& touch = part<Control>("btnPick");
    touch.on(ControlEvent::Down, [this, &touch] {
        showsTip_ = false;
        // Lifting the finger within 0.3 seconds stops this wait, so no tip appears.
        touch.run(sequence(engine::wait(kHoldSeconds), engine::call([this] { showTip(); })));
    });
    touch.on(ControlEvent::End, [this, &touch] {
        touch.stopActions();
        if (showsTip_ && g_MainScene) g_MainScene->hideCommonTip();
    });
    touch.onTap([this] {
        // showsTip_ stays set until the next touch begins, so the tap that ends a long press
        // doesn't count as one.
        if (pick_ && !showsTip_ && tapped) tapped();
    });
    empty();
}

void PickSlot::put(const Pick& pick) {
    // Resets pick_ before the new pick is read, so the argument must not refer to this slot's own
    // pick.
    empty();
    pick_ = pick;
    pick.showIn(part<qyItem>("icon"));
    showFilled(true);
}

void PickSlot::popIn(const Pick& pick, double delay) {
    put(pick);
    showFilled(false);
    icon_.run(sequence(engine::wait(delay), engine::call([this] { showFilled(true); }),
                       engine::scaleTo(kPulseSeconds, 1.05F), engine::scaleTo(kPulseSeconds, 1)));
}

void PickSlot::flyTo(Vec2 target, double seconds) {
    // From here on pick() reports nothing, though the icon is still on its way. A slot without a
    // pick does nothing.
    if (!std::exchange(pick_, std::nullopt)) return;
    // A pick still waiting in popIn() has a hidden icon, which has to be visible to fly.
    showFilled(true);
    icon_.stopActions();
    // The move is relative: with the slot at (100, 50) and the target at (160, 20) the icon moves
    // by (60, -30).
    icon_.run(together(easeIn(engine::moveBy(seconds, target - root().position()), kFlightEase),
                       engine::scaleTo(seconds, 0)));
}

void PickSlot::empty() {
    pick_.reset();
    icon_.stopActions();
    // A flight leaves the icon at the target with scale 0, so place and size must be restored
    // before it is used again.
    icon_.setPosition(home_);
    icon_.setScale(1);
    showFilled(false);
}

void PickSlot::showFilled(bool filled) {
    icon_.setVisible(filled);
    setShown("vacant", !filled);
}

void PickSlot::showTip() {
    if (!pick_) return;
    showsTip_ = true;
    const Award& award = pick_->award;
    showAwardTip(award.isItem() ? ECommonAwardType::Item : award.awardType, award.awardId);
}

std::vector<std::unique_ptr<PickSlot>> bindPickSlots(Parts& owner) {
    std::vector<std::unique_ptr<PickSlot>> slots;
    for (std::size_t place = 1; place <= Pick::kMost; ++place)
        slots.push_back(std::make_unique<PickSlot>(owner.part(fmt::format("slot.{}", place))));
    return slots;
}
