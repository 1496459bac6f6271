/*
 * Lists the goods of one of two activities, picked by the currency given to refresh(). While shown
 * it redraws on news of diamonds or activities, and it closes itself with a message when the
 * activity is missing or over.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/gift/GoodsCard.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/DirectGift.h"

namespace {

/// Sells the coins that two draws of the operators take.
class qyCoinGiftWnd : public qyBaseWnd {
public:
    qyCoinGiftWnd() : qyBaseWnd("gift/coin_gift") {}

    void refresh(ECommonAwardType money) {
        // Kept because the events that redraw the window don't name a currency.
        money_ = money;
        show();
    }

private:
    void build() override {
        onWhileShown({qyGameEvent::Event_Update_Diamond, qyGameEvent::Event_Activity_Ack},
                     [this] { show(); });
    }

    const Value& seller() const {
        // Every currency but PrivilegeCoin leads to RobTreasure, even the zero value that money_
        // has before the first refresh().
        const char* draw = money_ == ECommonAwardType::PrivilegeCoin ? "PrivilegeDraw" : "RobTreasure";
        return currentGmActivity(draw);
    }

    void show() {
        list().fill(readAs<DirectGift>(seller()).GoodsList, showGoodsCard);
        if (seller().isTable() && gmStageOf(seller()) != GmStage::Over) return;
        g_Bubble.bubbleInfo(texts::EventIsOver);
        hide();
    }

    ECommonAwardType money_{};
};

const RegisterWnd<qyCoinGiftWnd> registered(showIconGiftWnd);

}  // namespace
