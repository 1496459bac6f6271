#include "gamelogic/common/CountingBand.h"

#include "gamebase/window/messagePlace.h"
#include "gamelogic/common/Openers.h"

namespace {

/// It moves within its strip.
constexpr float kStartHeight = 12;
/// "升级成功" is read first.
constexpr double kSuccessSeconds = 1.6;
/// One that opens with it is there.
constexpr double kWindowComesUp = 0.3;
constexpr double kFramesToCount = 40;
/// A slow screen counts no longer than others.
constexpr double kFrame = 1.0 / 30;

}  // namespace

/// A way point of the band, above its place of rest.
struct CountingBand::Leg {
    double seconds;
    float height;
};

void CountingBand::build() { setZOrder(ZORDER_TOP); }

void CountingBand::count(double from, double to) {
    static constexpr Leg kDropIn[] = {{0.15, 9}, {0.12, 7}, {0.1, 4}, {0.08, -4}, {0.1, 0}, {0.2, 0}};
    isCounting_ = false;
    hasSuccess_ = showEffectUIPlayWnd.isShown();
    part("band").stopActions();
    target_ = to;
    show(from);
    if (from == to) return hide();
    part("band").setPosition(0, kStartHeight);
    part("band").setOpacity(0);
    move(kDropIn, showEffectUIPlayWnd.isShown() ? kSuccessSeconds : kWindowComesUp, [this] {
        step_ = std::max(std::ceil(std::abs(target_ - shown_) / kFramesToCount), 1.0);
        isCounting_ = true;
    });
}

void CountingBand::onFrame(double seconds) {
    static constexpr Leg kFlyOut[] = {{0.6, 0}, {0.15, -5}, {0.12, -1}, {0.1, 4}, {0.05, 10}};
    // One that comes later is read first, too.
    if (!std::exchange(hasSuccess_, showEffectUIPlayWnd.isShown()) && hasSuccess_)
        return count(shown_, target_);
    // Toasts stand in the same place.
    part("band").setVisible(!isToastShown());
    if (!isCounting_ || isToastShown()) return;
    const double step = step_ * std::max(1.0, std::round(seconds / kFrame));
    if (shown_ < target_) return show(std::min(shown_ + step, target_));
    if (shown_ > target_) return show(std::max(shown_ - step, target_));
    isCounting_ = false;
    move(kFlyOut, 0, [this] { hide(); });
}

void CountingBand::show(double number) {
    shown_ = number;
    setDigits("dgNumber", numberOnTheWay(number));
}

void CountingBand::appear() {
    if (part("band").opacity() == 0) putInPlace(part("place"));
    part("band").setOpacity(255);
}

void CountingBand::move(std::span<const Leg> legs, double delay, std::function<void()> then) {
    engine::Steps way = engine::steps(engine::wait(delay), engine::call([this] { appear(); }));
    for (const Leg& leg : legs) way.push_back(engine::moveTo(leg.seconds, {0, leg.height}));
    way.push_back(engine::call(std::move(then)));
    part("band").run(sequence(std::move(way)));
}
