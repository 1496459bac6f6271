#include "gamebase/widget/Counter.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/shop/Openers.h"
#include "tables/chat/ChatLimits.h"
#include "tables/common/Award.h"

namespace {

constexpr int kOwned = 10578;

/// Horns for diamonds.
class qyHornBuyWnd : public qyBaseWnd {
public:
    qyHornBuyWnd() : qyBaseWnd("shop/horn_buy") {}

    void refresh() {
        const Award horn{ECommonAwardType::Horn, 0, 1};
        part<qyItem>("icon").refreshAward(horn, {.name = false, .count = false});
        setText("lbName", horn.name());
        setText("lbOwned", getStringTable(kOwned) + numberText(g_GameData.Wealth[ECommonAwardType::Horn]));
        numAll_ = static_cast<int>(g_GameData.Wealth[ECommonAwardType::Diamond]) / kHornPrice;
        count().setRange(1, std::max(numAll_, 1));
        count().setValue(1);
        refreshNum();
    }

private:
    void build() override {
        count().onChange([this] { refreshNum(); });
        onTap("btnSure", [this] {
            hide();
            g_WsMsgHandler->WS_Common_BuyHorn_Req(count().value());
        });
    }

    Counter& count() { return part<Counter>("count"); }

    void refreshNum() {
        const int chosen = count().value();
        setText("lbCount", fmt::format("{}/{}", chosen, numAll_));
        setNumber("lbCost", chosen * kHornPrice);
        part<Progress>("bar").setPercent(numAll_ == 0 ? 100 : std::ceil(100.0 * chosen / numAll_));
    }

    int numAll_ = 0;
};

const RegisterWnd<qyHornBuyWnd> registered(showHornBuyWnd);

}  // namespace
