#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "tables/common/highGrade.h"
#include "tables/common/qyIconHelper.h"

namespace {

enum Text { Words = 14041, SoldOut = 10095 };

int limitOf(const Value& goods) { return goods["LimitNum"].integer(); }
int leftOf(const Value& goods) { return limitOf(goods) - goods["ExchangeNum"].integer(); }
bool isSoldOut(const Value& goods) { return limitOf(goods) != 0 && leftOf(goods) <= 0; }

/// Without a limit, as many as the diamonds pay for.
int mostOf(const Value& goods) {
    if (limitOf(goods) != 0) return leftOf(goods);
    const double price = std::max(goods["SalePrice"].number(), 1.0);
    return std::max(static_cast<int>(g_GameData.Wealth[ECommonAwardType::Diamond] / price), 1);
}

/// Goods for diamonds while the activity lasts, under a banner if the operators have one.
class GmTimeShopPage : public GmPage {
public:
    GmTimeShopPage(qyBaseWnd& window, const GmTab& tab)
        : GmPage(window, tab, tab.activity["BgImg"].text().empty() ? "shop" : "shopWithBanner",
                 "activity/gm_exchanges") {}

private:
    void show() override {
        showHead(Words);
        if (hasPart("spBanner")) setPicture("spBanner", "image/timeshop/" + activity()["BgImg"].text());
        list().fill(activity()["GoodsList"].items(),
                    [this](Row& slot, const Value& goods) { showGoods(slot, goods); });
    }

    void showGoods(Row& slot, const Value& goods) {
        const Award award = readAward(goods["AwardList"][0]);
        const bool isGone = isSoldOut(goods);
        slot.part<qyItem>("icon").refreshAward(
            award, {.name = false, .tip = false, .glow = !isGone && isHighGrade(award)});
        slot.setText("lbName", award.name());
        slot.part<Label>("lbName").setColor(qyColor::getItemColor(award.colour()));
        slot.setPicture("spMoney", qyIconHelper::getMoneyPanelIconPath(EMoneyPanelResType::Diamond).icon);
        slot.setDigits("dgPrice", goods["SalePrice"].number());
        slot.setShown("lbLeft", limitOf(goods) != 0);
        slot.setText("lbLeft", fmt::format("{}/{}", leftOf(goods), limitOf(goods)));
        slot.setShown("soldOut", isGone);
        slot.setShown("discount", activity()["ShowHalf"].truth());
        slot.root().setGrey(isGone);
        const auto buy = [this, goods] { choose(goods); };
        slot.onTap(buy);
        slot.part<qyItem>("icon").onTap(buy);
    }

    void choose(const Value& goods) const {
        if (isSoldOut(goods)) return g_Bubble.bubbleInfo(SoldOut);
        showItemBatchWnd(EBatchType::E_BUY, goods, mostOf(goods), actId().integer());
    }
};

const GmPages registered = {{"LimitTimeShop", gmPage<GmTimeShopPage>}};

}  // namespace
