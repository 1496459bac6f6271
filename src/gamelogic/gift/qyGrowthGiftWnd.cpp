/*
 * Shows one pack at a time and lets two arrows page through the kinds from kFirst to kLast.
 * refresh() takes the offer and its kind from the VIP handler. After that step() moves the kind
 * and showKind() looks for an offer of it, the two calling each other until one is found or an end
 * is reached. showOffer() draws whatever offer_ holds, the buy button pays for the same offer, and
 * the countdown is renewed every second.
 */
#include "base/data/readIfTold.h"
#include "base/event/qyGameEvent.h"
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "gamecore/player/vip/Events.h"
#include "gamecore/player/vip/qyVipHandler.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/VipInfo.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

enum Text { TimeLeft = 11515 };

constexpr auto kFirst = E_GROWTH_TYPE::E_LEVEL, kLast = E_GROWTH_TYPE::E_OFFICE;

std::vector<GrowthGiftOffer> offers() { return told(&VipInfo::GrowthGift).BuyRecordList; }
bool isBought(const GrowthGiftOffer& offer) { return offer.BuyCount > 0; }
// A bought pack counts as having no time left, like one that has run out. That one rule takes it
// out of the count for the arrows, empties its countdown and disables its button.
double secondsLeft(const GrowthGiftOffer& offer) {
    return isBought(offer) ? 0 : std::max(secondsUntil(offer.EndTm), 0.0);
}

/// Packs that are on offer for a while because the player has grown, one at a time.
class qyGrowthGiftWnd : public qyBaseWnd {
public:
    qyGrowthGiftWnd() : qyBaseWnd("gift/growth_gift") {}

    void refresh() {
        const auto open = g_Self->kVipHandler->getGrowthGift();
        offer_ = open.offer;
        kind_ = open.kind;
        showOffer();
    }

private:
    void build() override {
        onTap("btnRight", [this] { step(1); });
        onTap("btnLeft", [this] { step(-1); });
        onTap("btnBuy", [this] {
            if (offer_) qyChannelUtil_Pay::onPay(offer_->GoodsId);
        });
        // A purchase or a new offer can change what the present kind has, so the kind is looked up
        // again rather than just redrawn.
        on({qyGameEvent::Event_Update_GrowthGift, qyGameEvent::Event_Update_Diamond}, [this] { showKind(); });
    }

    void onSecond() override { showTime(); }

    void showOffer() {
        const auto open =
            std::ranges::count_if(offers(), [](const auto& each) { return secondsLeft(each) > 0; });
        // Paging makes sense only with at least two packs that can still be bought.
        for (const char* arrow : {"btnLeft", "btnRight"}) setShown(arrow, open > 1);
        setShown("offer", offer_.has_value());
        if (!offer_) return;
        if (const auto* goods = g_VipShopTable.getRecord(offer_->GoodsId)) showGoods(*goods);
        showTime();
    }

    void showGoods(const qyVipShopRecord& goods) {
        setText("lbTitle", goods.goodsName.text);
        setText("lbDescription", goods.desc.text);
        // Relies on offer_ being set, which showOffer() checks before it calls this.
        part<Button>("btnBuy").setTitle(isBought(*offer_) ? getStringTable(texts::Bought)
                                                          : moneyText(goods.id));
        showAwards(part("awards"), goods.awardList);
        for (const char* icon : {"award.1", "award.2", "award.3", "award.4"})
            part<qyItem>(icon).setGlow(true);
    }

    void showTime() {
        const double left = offer_ ? secondsLeft(*offer_) : 0;
        setText("lbTime", left > 0 ? formatText(TimeLeft, qyUtil::timeLeftText(left)) : "");
        part<Button>("btnBuy").setEnabled(left > 0);
    }

    void step(int way) {
        way_ = way;
        // Wraps round at both ends: one step on from kLast gives kFirst, and one step back from
        // kFirst gives kLast. The cast is reached only by numbers within the range.
        const int next = static_cast<int>(kind_) + way;
        if (next > static_cast<int>(kLast))
            kind_ = kFirst;
        else
            kind_ = next < static_cast<int>(kFirst) ? kLast : static_cast<E_GROWTH_TYPE>(next);
        showKind();
    }

    /// Passes by the kinds of which none is on offer. At either end it stays with the last one, which may
    /// have been bought meanwhile.
    void showKind() {
        if (const auto open = g_Self->kVipHandler->getGrowthGiftByType(kind_)) {
            offer_ = open;
        } else if (kind_ != kFirst && kind_ != kLast) {
            // Goes on in the direction of the last step, so the search arrives at kFirst or kLast
            // and ends there instead of circling for ever.
            return step(way_);
        } else if (offer_) {
            // Fetches the record of the same goods again, because the copy in offer_ doesn't learn
            // of a purchase by itself.
            offer_ = g_Self->kVipHandler->getBuyRecord(offer_->GoodsId);
        }
        showOffer();
    }

    // Empty when there is nothing to show; the pack is then hidden and the buy button does
    // nothing.
    std::optional<GrowthGiftOffer> offer_;
    E_GROWTH_TYPE kind_ = kFirst;
    // An event can start showKind() before any arrow was tapped, and it then searches forwards.
    int way_ = 1;
};

const RegisterWnd<qyGrowthGiftWnd> registered(showGrowthGift);

}  // namespace
