/*
 * Sells goods for diamonds on a tab of the activity window. The constructor picks the layout by
 * whether the record has a banner, and show() fills a row for each offer. A tap leads to choose(),
 * which first looks for a reason to refuse, then opens either a plain confirmation or the window
 * that asks for a number.
 */
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/timesLeftText.h"
#include "protocol/records/GmExchange.h"
#include "tables/common/highGrade.h"
#include "tables/common/qyIconHelper.h"

namespace {

enum Text { Title = 14010, Words = 14041, SoldOut = 10095 };

/// Without a limit, as many as the diamonds pay for.
int mostOf(const GmExchange::Offer& goods) {
    // The purse isn't looked at here: 3 left with 10 at once gives 3, however many diamonds there
    // are.
    if (goods.isLimited()) return std::min(goods.timesLeft(), goods.mostAtOnce());
    // A price of 0 would divide by zero, so it counts as 1.
    const double payable = g_GameData.Wealth[ECommonAwardType::Diamond] / std::max(goods.SalePrice, 1);
    // With 250 diamonds at 60 each this gives 4. With 50 it still gives 1, so a player who is
    // short gets as far as the confirmation. mostAtOnce() must be at least 1, as clamp needs its
    // bounds in order.
    return static_cast<int>(std::clamp<double>(payable, 1, goods.mostAtOnce()));
}

/// Goods for diamonds while the activity lasts, under a banner if the operators have one.
class GmTimeShopPage : public GmPageOf<GmExchange> {
public:
    GmTimeShopPage(qyBaseWnd& window, const GmTab& tab)
        : GmPageOf(window, tab, readAs<GmExchange>(tab.activity).BgImg.empty() ? "shop" : "shopWithBanner",
                   "activity/gm_exchanges") {}

private:
    void show() override {
        showHead();
        if (hasPart("spBanner")) setPicture("spBanner", "image/timeshop/" + activity().BgImg);
        list().fill(activity().GoodsList,
                    [this](Row& slot, const GmExchange::Offer& goods) { showGoods(slot, goods); });
    }

    void showGoods(Row& slot, const GmExchange::Offer& goods) {
        const Award award = firstAward(goods.AwardList);
        const bool isGone = !goods.isLeft();
        showFirstAward(slot.part<qyItem>("icon"), goods.AwardList,
                       {.name = false, .tip = false, .glow = !isGone && isHighGrade(award)});
        slot.setText("lbName", award.name());
        slot.part<Label>("lbName").setColor(qyColor::getItemColor(award.colour()));
        slot.setPicture("spMoney", qyIconHelper::getMoneyPanelIconPath(EMoneyPanelResType::Diamond).icon);
        slot.setDigits("dgPrice", goods.SalePrice);
        slot.setShown("lbLeft", goods.isLimited());
        slot.setText("lbLeft", timesLeftText(goods.ExchangeNum, goods.LimitNum));
        slot.setShown("soldOut", isGone);
        slot.setShown("discount", activity().ShowHalf != 0);
        // Grey is only the look: the row keeps its tap, and choose() then tells the reason.
        slot.root().setGrey(isGone || !notNow().empty());
        // The handler runs long after the row was filled, so it holds a copy of the offer.
        const auto buy = [this, goods] { choose(goods); };
        slot.onTap(buy);
        // Of several, the icon tells the others.
        slot.part<qyItem>("icon").onTap(goods.AwardList.size() > 1 ? std::function<void()>() : buy);
    }

    void choose(const GmExchange::Offer& goods) const {
        if (const std::string reason = notNow(); !reason.empty()) return g_Bubble.bubbleInfo(reason);
        if (!goods.isLeft()) return g_Bubble.bubbleInfo(SoldOut);
        const int most = mostOf(goods);
        // With only one to be had there is no number to ask for.
        if (most == 1) return void(showGmShopBuyConfirm(toValue(goods), actId(), 1));
        showItemBatchWnd(EBatchType::E_BUY, toValue(goods), most, actId());
    }
};

const GmPages registered = {gmPage<GmTimeShopPage>("LimitTimeShop", Title, Words)};

}  // namespace
