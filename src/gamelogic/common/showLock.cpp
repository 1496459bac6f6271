/*
 * Marks ways into features that are still closed. showLock writes a card's state once, at the time
 * of the call, while a Padlock is added as a child of the way and asks again on each update.
 * onTapWhenOpen joins such a padlock with a tap handler that asks once more at the tap, so the
 * looks and the refusal follow the same function type.
 */
#include "gamelogic/common/showLock.h"

#include "gamelogic/city/lockTips.h"

namespace {

/// Asks every frame, so that the way opens with the deed that opens it.
class Padlock : public Sprite {
public:
    Padlock(Node& way, EFuncType function) : Sprite("image/common/lock.png"), way_(way), function_(function) {
        constexpr float kInside = 12;
        setContentSize({26, 31});
        setPosition(kInside, way.contentSize().height - kInside);
        setZOrder(1);
        setTicking(true);
        // Sets the looks at once instead of waiting for the first tick. The class is named because
        // a constructor doesn't dispatch to overrides further down.
        Padlock::update(0);
    }

protected:
    void update(double) override {
        const bool isClosed = qyFunHelper::isLockNoTip(function_);
        setVisible(isClosed);
        way_.setGrey(isClosed);
    }

private:
    // Only a reference: the padlock is a child of this node and must not outlive it.
    Node& way_;
    EFuncType function_;
};

}  // namespace

void showLock(Parts card, EFuncType function) {
    // An empty text stands for open: the picture keeps its colours and the lock hides.
    const std::string lock = qyFunHelper::lockOf(function);
    card.part("spPicture").setGrey(!lock.empty());
    card.setShown("lock", !lock.empty());
    card.setText("lbLock", lock);
}

void onTapWhenOpen(Control& way, EFuncType function, std::function<void()> enter) {
    lockWhileClosed(way, function);
    way.onTap([function, enter = std::move(enter)] {
        if (!qyFunHelper::isLockAndTip(function)) enter();
    });
}

void lockWhileClosed(Node& way, EFuncType function) { addNew<Padlock>(way, way, function); }
