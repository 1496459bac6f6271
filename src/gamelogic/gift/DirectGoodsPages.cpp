/*
 * Two pages of goods that share a layout, a timed sale and a daily offer headed by a free gift.
 * Both hand their goods to showGoodsCard, which draws the card and handles its button, so neither
 * page deals with paying or claiming itself.
 */
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/edgeArrows.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "gamelogic/activity/gmTime.h"
#include "gamelogic/gift/GiftPage.h"
#include "gamelogic/gift/GoodsCard.h"
#include "protocol/records/PaidGifts.h"
#include "protocol/records/VipInfo.h"
#include "tables/vip/VipSettings.h"

namespace {

class GoodsPage : public GiftPage {
public:
    explicit GoodsPage(qyBaseWnd& window) : GiftPage(window, "goods") {}

    void build() override { showEdgeArrows(list(), part("moreLeft"), part("moreRight")); }
};

/// What the operators sell for a while.
class DirectBuyPage : public GoodsPage {
public:
    using GoodsPage::GoodsPage;

    void refresh() override {
        const auto gift = g_Self->kGmActivityHandler->getDirectGiftInfo();
        if (!gift) return;
        list().fill(gift->GoodsList, showGoodsCard);
        onSecond();
    }

    /// The window closes when the time is over.
    void onSecond() override {
        const auto gift = g_Self->kGmActivityHandler->getDirectGiftInfo();
        if (!gift) return;
        setText("lbTime", gmTimeText(gift->GmBaseInfo, texts::EventEndsIn));
    }
};

constexpr int kEveryDay = 27401;

/// A free gift and cheap goods, anew every day.
class DailyDirectPage : public GoodsPage {
public:
    using GoodsPage::GoodsPage;

    void build() override {
        // Sets up the arrows, which this override would otherwise lose.
        GoodsPage::build();
        // The layout is shared, and this page has no end to count down to.
        setShown("lbTime", false);
    }

    void onSecond() override {
        // Set every second, so the weekday moves on while the page stays open.
        setText("lbTitle", getStringTable(kEveryDay) + qyUtil::Get_weekday({}, serverNow()).text());
    }

    void refresh() override {
        // Comes before the check, so the title is right even without an offer.
        onSecond();
        const auto offer = ifTold(&VipInfo::DailyDirect);
        if (!offer) return;
        // A copy, because goods are removed and added below while the stored offer stays as it is.
        std::vector<PaidGoods> goods = offer->GoodsList;
        // At level 20, goods with a LimitLevel of 21 are left out and those with 20 stay.
        std::erase_if(goods, [](const PaidGoods& one) { return one.LimitLevel > g_Self->getLevel(); });
        goods.insert(goods.begin(), freeGift(*offer));
        list().fill(goods, showGoodsCard);
    }

private:
    static PaidGoods freeGift(const DailyDirect& offer) {
        // Built like an article with a limit of one: once claimed, 1 of 1 counts as bought.
        // GoodsId is left out, as the gift isn't in the shop.
        return {.LimitNum = 1,
                .BuyCount = offer.DailyAward == 0 ? 0 : 1,
                .AwardList = kVipBase.dailyDirect.dailyAward};
    }
};

const GiftPages registered = {
    {EGiftType::DirectBuy, giftPage<DirectBuyPage>},
    {EGiftType::DailyDirect, giftPage<DailyDirectPage>},
};

}  // namespace
