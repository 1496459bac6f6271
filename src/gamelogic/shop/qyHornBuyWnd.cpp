/*
 * Sells horns for diamonds in a number that the player picks. refresh shows what is owned and
 * limits the counter to what can be paid. A change of the counter runs showCost, which writes the
 * cost and prepares the purchase in buy_ for the sure button.
 */
#include "base/text/texts.h"
#include "gamebase/widget/Counter.h"
#include "gamebase/widget/Obstacle.h"
#include "gamecore/GameData.h"
#include "gamelogic/chat/speak.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/shop/Openers.h"
#include "protocol/chat/Messages.h"
#include "tables/chat/ChatLimits.h"
#include "tables/common/Award.h"

namespace {

/// Horns for diamonds.
class qyHornBuyWnd : public qyBaseWnd {
public:
    qyHornBuyWnd() : qyBaseWnd("shop/horn_buy") {}

    void refresh() {
        const Award horn{ECommonAwardType::Horn, 0, 1};
        part<qyItem>("icon").refreshAward(horn, {.name = false, .count = false});
        setText("lbName", horn.name());
        setText("lbOwned",
                getStringTable(texts::Owned) + numberText(g_GameData.Wealth[ECommonAwardType::Horn]));
        // With a price of 10, 95 diamonds allow 9 horns. The smaller bound is taken before the
        // cast, so a huge fortune can't overflow the int.
        const double payable = g_GameData.Wealth[ECommonAwardType::Diamond] / kHornPrice;
        count().setRange(1, static_cast<int>(std::min<double>(payable, kMostHornsAtOnce)));
        count().setValue(1);
        // Called outright, so cost and buy_ are right even if the counter stood at 1 already and
        // reports no change.
        showCost();
    }

private:
    void build() override {
        count().onChange([this] { showCost(); });
        const auto whyUseless = [] { return speakingLock(kHornVipLevel); };
        onTapUnless(part<Button>("btnSure"), whyUseless, [this] {
            hide();
            buy_();
        });
    }

    Counter& count() { return part<Counter>("count"); }

    void showCost() {
        const int horns = count().value();
        setNumber("lbCost", horns * kHornPrice);
        // Made anew with the cost, so that the button buys the very number whose price is on show.
        buy_ = onTheseTerms(request::WS_Common_BuyHorn(horns));
    }

    std::function<void()> buy_;
};

const RegisterWnd<qyHornBuyWnd> registered(showHornBuyWnd);

}  // namespace
