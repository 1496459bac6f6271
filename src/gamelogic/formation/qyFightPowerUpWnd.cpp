#include "gamecore/player/qySelfRole.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// A way point of the panel, above its place of rest.
struct Leg {
    double seconds;
    float height;
};
constexpr float kStartHeight = 120;
constexpr Leg kDropIn[] = {{0.15, 90}, {0.12, 70}, {0.1, 40}, {0.08, -40}, {0.1, -20}, {0.2, -20}};
constexpr Leg kFlyOut[] = {{0.6, -20}, {0.15, -50}, {0.12, -10}, {0.1, 40}, {0.05, 100}};
constexpr double kFramesToCount = 40;

/// Counts up to the line-up's new fight value. A fall is taken over unseen.
class qyFightPowerUpWnd : public qyBaseWnd {
public:
    qyFightPowerUpWnd() : qyBaseWnd("formation/fight_power_up") {}

    void refresh() {
        isCounting_ = false;
        part("band").stopActions();
        maxPower_ = g_Self->getFightValue();
        if (curPower_ == 0) curPower_ = g_Self->initFightPower;
        showPower(curPower_);
        if (curPower_ == maxPower_) return hide();
        part("band").setPosition(rest_ + Vec2{0, kStartHeight});
        move(kDropIn, [this] { beginCounting(); });
    }

private:
    void build() override {
        setZOrder(ZORDER_TOP);
        rest_ = part("band").position();
    }

    void beginCounting() {
        step_ = std::max(std::ceil((maxPower_ - curPower_) / kFramesToCount), 1.0);
        isCounting_ = true;
    }

    void onFrame(double) override {
        if (!isCounting_) return;
        if (curPower_ < maxPower_) return showPower(curPower_ + step_);
        isCounting_ = false;
        move(kFlyOut, [this] { hide(); });
    }

    void showPower(double power) {
        curPower_ = std::min(power, maxPower_);
        part<DigitLabel>("dgRisingPower").setText(numberText(curPower_));
    }

    void move(std::span<const Leg> legs, std::function<void()> then) {
        engine::Steps way;
        for (const Leg& leg : legs) way.push_back(engine::moveTo(leg.seconds, rest_ + Vec2{0, leg.height}));
        way.push_back(engine::call(std::move(then)));
        part("band").run(sequence(std::move(way)));
    }

    Vec2 rest_;
    double curPower_ = 0;
    double maxPower_ = 0;
    double step_ = 1;
    bool isCounting_ = false;
};

const RegisterWnd<qyFightPowerUpWnd> registered(showFightPowerUpWnd);

}  // namespace
