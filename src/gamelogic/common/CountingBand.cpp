#include "gamelogic/common/CountingBand.h"

namespace {

constexpr float kStartHeight = 120;
constexpr double kFramesToCount = 40;

}  // namespace

/// A way point of the band, above its place of rest.
struct CountingBand::Leg {
    double seconds;
    float height;
};

void CountingBand::build() {
    setZOrder(ZORDER_TOP);
    rest_ = part("band").position();
}

void CountingBand::count(double from, double to) {
    static constexpr Leg kDropIn[] = {{0.15, 90}, {0.12, 70}, {0.1, 40}, {0.08, -40}, {0.1, -20}, {0.2, -20}};
    isCounting_ = false;
    part("band").stopActions();
    target_ = to;
    show(from);
    if (from == to) return hide();
    part("band").setPosition(rest_ + Vec2{0, kStartHeight});
    move(kDropIn, [this] {
        step_ = std::max(std::ceil(std::abs(target_ - shown_) / kFramesToCount), 1.0);
        isCounting_ = true;
    });
}

void CountingBand::onFrame(double) {
    static constexpr Leg kFlyOut[] = {{0.6, -20}, {0.15, -50}, {0.12, -10}, {0.1, 40}, {0.05, 100}};
    if (!isCounting_) return;
    if (shown_ < target_) return show(std::min(shown_ + step_, target_));
    if (shown_ > target_) return show(std::max(shown_ - step_, target_));
    isCounting_ = false;
    move(kFlyOut, [this] { hide(); });
}

void CountingBand::show(double number) {
    shown_ = number;
    setDigits("dgNumber", number);
}

void CountingBand::move(std::span<const Leg> legs, std::function<void()> then) {
    engine::Steps way;
    for (const Leg& leg : legs) way.push_back(engine::moveTo(leg.seconds, rest_ + Vec2{0, leg.height}));
    way.push_back(engine::call(std::move(then)));
    part("band").run(sequence(std::move(way)));
}
