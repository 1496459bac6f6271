#pragma once
#include "gamebase/window/Parts.h"
#include "gamelogic/common/MoneyKind.h"

/// One currency of the money panel. A tap leads to where more can be had, and a finger that stays asks for a
/// tip; so does a tap where nothing more is offered.
class qyMoneyItem : public Parts {
public:
    explicit qyMoneyItem(Node& slot);
    qyMoneyItem(const qyMoneyItem&) = delete;

    /// Null empties the slot.
    void resetMoneyItem(const MoneyKind* kind);
    /// Gains count up where that is asked for.
    void onWealthChanged(bool animate);
    /// Tells when the finger has stayed long enough, and when it is lifted.
    void onHold(std::function<void(bool held)> handler) { held_ = std::move(handler); }

    bool isInCtrl(Vec2 world) const { return kind_ && root().containsWorld(world); }
    EMoneyPanelResType moneyType() const { return kind_ ? kind_->type : EMoneyPanelResType{}; }
    /// With all its digits; of stamina with the capacity too.
    std::string fullAmount() const;
    /// How often it was bought today, and how often it may be.
    std::pair<int, int> getCountInfo() const;

private:
    double getMoneyNum() const;
    void showAmount(double amount);
    void countUp(double from, double to);
    void glint();
    void bindTip();
    void onTouchDown();
    void onTouchEnd();
    void onAddMoney() const;

    const MoneyKind* kind_ = nullptr;
    double moneyNum_ = 0;
    bool showTips_ = false;
    std::function<void(bool)> held_;
};
