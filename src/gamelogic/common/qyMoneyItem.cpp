/*
 * Shows one kind of money in a slot: icon, amount, a button to get more, and a tip while a finger
 * rests on it. resetMoneyItem() chooses the kind and must come first, as the amount and the
 * touches depend on it. onWealthChanged() then compares the purse with the amount remembered and
 * either counts up to the new one or shows it at once.
 */
#include "gamelogic/common/qyMoneyItem.h"

#include "base/text/texts.h"
#include "gamebase/widget/heldTip.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/told.h"
#include "gamecore/player/vip/ownVip.h"
#include "tables/common/qyIconHelper.h"

using engine::call;
using engine::wait;

namespace {

constexpr double kHoldSeconds = 0.3;
constexpr int kCountSteps = 10;
constexpr int kLevelToBuy = 5;

/// "<" is the digits' sign for ten thousand.
std::string foramatMoney(double amount) {
    constexpr double kLongest = 9'999'999;
    // 12345678 becomes "1234<", with the rest cut off and not rounded; 9999999 still stands in
    // full.
    return amount > kLongest ? numberText(std::floor(amount / 10'000)) + "<" : numberText(amount);
}

}  // namespace

qyMoneyItem::qyMoneyItem(Node& slot) : Parts(slot) {
    onTap("moneyBtn", [this] { onAddMoney(); });
    onTap("moneyAddBtn", [this] { onAddMoney(); });
    glint();
}

void qyMoneyItem::glint() {
    auto* fxIcon = &part<Skeleton>("fxIcon");
    // Goes on for as long as the node runs actions: 1.5 seconds of shine, then 1.8 hidden.
    fxIcon->run(forever(sequence(engine::showNode(), call([fxIcon] { fxIcon->play("animation", false); }),
                                 wait(1.5), engine::hideNode(), wait(1.8))));
}

void qyMoneyItem::resetMoneyItem(const MoneyKind* kind) {
    // Before the kind changes, so a tip that is still held closes for the kind it was opened for.
    onTouchEnd();
    kind_ = kind;
    root().setVisible(kind != nullptr);
    if (!kind) return;
    setPicture("moneyIcon", qyIconHelper::getMoneyPanelIconPath(kind->type).icon);
    setShown("moneyAddBtn", kind->offer != nullptr);
    bindTip();
    // Without counting, since the former amount belonged to another kind.
    onWealthChanged(false);
}

void qyMoneyItem::bindTip() {
    auto& button = part<Control>("moneyBtn");
    // Where a tap has nothing to offer, the tip needs no delay. Otherwise the touch must last a
    // while to be told from a tap.
    if (!kind_->offer && moneyType() != ECommonAwardType::Bgz)
        return showWhileHeld(button, [this] { held_(true); }, [this] { held_(false); });
    button.on(ControlEvent::Down, [this] { onTouchDown(); });
    button.on(ControlEvent::End, [this] { onTouchEnd(); });
}

// --- the amount

double qyMoneyItem::getMoneyNum() const {
    return g_Self ? g_Self->kWealthHandler->getWealthMoneyByType(moneyType()) : 0;
}

std::string qyMoneyItem::fullAmount() const {
    const std::string amount = numberText(getMoneyNum());
    if (moneyType() != ECommonAwardType::Tili) return amount;
    return fmt::format("{}/{}", amount, g_GameData.CapacityInfo.Tili);
}

std::pair<int, int> qyMoneyItem::getCountInfo() const {
    if (!kind_) return {};
    // A kind without a purchase counter or a limit gives 0 for it.
    return {kind_->boughtToday ? told(kind_->boughtToday) : 0,
            kind_->dailyLimit ? ownVip().*kind_->dailyLimit : 0};
}

void qyMoneyItem::onWealthChanged(bool animate) {
    if (!kind_) return;
    const double before = std::exchange(moneyNum_, getMoneyNum());
    // Tili is drawn with its capacity and without steps, and is redrawn even if the amount is the
    // same.
    const bool counts = animate && moneyType() != ECommonAwardType::Tili;
    if (counts && moneyNum_ == before) return;  // one answer sends several events; its count goes on
    // Stops a count under way. The new one starts from the target of the old, which moneyNum_
    // already held.
    part("lbMoneyNum").stopActions();
    counts ? countUp(before, moneyNum_) : showAmount(moneyNum_);
}

void qyMoneyItem::countUp(double from, double to) {
    // A gain of 25 goes in ten steps of 2 and then jumps to the end; a gain of 3 takes three steps
    // of 1. After a loss no step is made, and the new amount appears after the first wait.
    const double step = std::max(std::floor((to - from) / kCountSteps), 1.0);
    engine::Steps steps = engine::steps(wait(0.2));
    for (int count = 1; count <= kCountSteps && count <= to - from; ++count) {
        steps.push_back(call([this, amount = from + count * step] { showAmount(amount); }));
        steps.push_back(wait(0.1));
    }
    steps.push_back(call([this, to] { showAmount(to); }));
    part("lbMoneyNum").run(sequence(std::move(steps)));
}

void qyMoneyItem::showAmount(double amount) {
    setDigits("lbMoneyNum", moneyType() == ECommonAwardType::Tili ? fullAmount() : foramatMoney(amount));
}

// --- touches

void qyMoneyItem::onTouchDown() {
    if (moneyType() == ECommonAwardType::Bgz) return;
    // Waits on the root, where onTouchEnd() stops it if the finger is lifted within 0.3 seconds.
    root().run(sequence(wait(kHoldSeconds), call([this] { held_(showTips_ = true); })));
}

void qyMoneyItem::onTouchEnd() {
    root().stopActions();
    // Tells the end only if the tip had been shown, and only once, so it may be called at any
    // time.
    if (std::exchange(showTips_, false)) held_(false);
}

void qyMoneyItem::onAddMoney() const {
    // While the tip is held open, the touch doesn't count as a wish to buy.
    if (showTips_ || !kind_ || !kind_->offer) return;
    if (g_GameData.BaseInfo.Level < kLevelToBuy) return g_Bubble.bubbleInfo(texts::FinishTutorialFirst);
    kind_->offer();
}
