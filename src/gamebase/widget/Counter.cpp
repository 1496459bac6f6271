/*
 * Keeps one number in step with a text field, step buttons, a label and a bar. Taps and holds go
 * through stepBy and typing through readField; both end in show and then call the handler.
 * setRange and setValue only show, so the program's own changes don't call it.
 */
#include "gamebase/widget/Counter.h"

#include <charconv>

#include "engine/layout/Controls.h"
#include "gamebase/window/FrameClock.h"

namespace {

constexpr double kHoldSeconds = 0.3;
/// Screens that draw faster don't count faster.
constexpr double kShortestRepeat = 0.02;

const engine::layout::AddControl kRegistered(
    "counter", [](const engine::layout::Attributes& attributes, Size size) -> engine::layout::Made {
        auto counter = make<Counter>();
        counter->setContentSize(size);
        counter->setRange(attributes.whole("min", 1), attributes.whole("max", 1000));
        return {counter, nullptr, false, [raw = counter.get()] { raw->bindParts(); }};
    });

}  // namespace

void Counter::bindParts() {
    field_ = find<EditBox>("edCount");
    most_ = find<Label>("lbMost");
    bar_ = find<Progress>("barCount");
    if (field_) field_->onChange([this] { readField(); });
    bindStep("btnMinus", -1);
    bindStep("btnPlus", 1);
    bindStep("btnMinus10", -10);
    bindStep("btnPlus10", 10);
    bindStep("btnMin", std::numeric_limits<int>::min());
    bindStep("btnMax", std::numeric_limits<int>::max());
    // The range was set before the parts were bound, so they haven't been filled yet.
    show(shown_);
}

void Counter::bindStep(std::string_view button, int step) {
    auto* control = find<Control>(button);
    if (!control) return;
    control->onTap([this, step] { stepBy(step); });
    if (step != 1 && step != -1) return;  // larger steps would race off under a slow finger
    control->on(ControlEvent::Down, [this, control, step] {
        held_ = control;
        heldStep_ = step;
        untilRepeat_ = kHoldSeconds;
        setTicking(true);
    });
    control->on(ControlEvent::End, [this] { setTicking(false); });
}

/// Sliding off the button ends the hold.
void Counter::update(double) {
    // The Down handler sets held_ before it turns ticking on.
    if (!held_->isPressed()) return setTicking(false);
    untilRepeat_ -= g_FrameClock.frameSeconds;
    if (untilRepeat_ > 0) return;
    // Time left over is dropped, so a frame makes one step at most: at 60 frames a second every
    // second frame steps, about 30 a second.
    untilRepeat_ = kShortestRepeat;
    stepBy(heldStep_);
}

void Counter::setRange(int min, int max) {
    min_ = min;
    max_ = std::max(min, max);
    // Lowers a number above the new maximum but leaves one below the minimum as it is; value()
    // clamps that.
    show(std::min(shown_, max_));
}

void Counter::setValue(int value) { show(std::min(value, max_)); }

void Counter::stepBy(int step) {
    // At the end already: no change, so the handler isn't called, even while a button is held.
    if (step < 0 ? shown_ <= min_ : shown_ >= max_) return;
    // Added in 64 bits, since "btnMax" steps by the largest int: 5 plus that would overflow, but
    // here clamps to max_.
    show(static_cast<int>(std::clamp<std::int64_t>(std::int64_t{shown_} + step, min_, max_)));
    if (changed_) changed_();
}

void Counter::readField() {
    const std::string& typed = field_->text();
    int number = 0;
    const auto read = std::from_chars(typed.data(), typed.data() + typed.size(), number);
    // On other failures number stays 0, so an empty field counts as 0.
    if (read.ec == std::errc::result_out_of_range) number = max_;
    // The lower bound is 0 rather than min_: an emptied field shows 0 while value() already gives
    // the minimum.
    show(std::clamp(number, 0, max_));
    if (changed_) changed_();
}

void Counter::show(int value) {
    shown_ = value;
    if (field_) field_->setText(std::to_string(value));
    if (most_) most_->setText(fmt::format("/{}", max_));
    // Rounded up so that a small amount still shows: 1 of 1000 gives 1 percent. The test for 0
    // avoids a division by zero.
    if (bar_) bar_->setPercent(max_ == 0 ? 0 : std::ceil(100.0 * value / max_));
    for (const char* less : {"btnMinus", "btnMinus10", "btnMin"})
        if (auto* button = find<Control>(less)) button->setGrey(value <= min_);
    for (const char* more : {"btnPlus", "btnPlus10", "btnMax"})
        if (auto* button = find<Control>(more)) button->setGrey(value >= max_);
}
