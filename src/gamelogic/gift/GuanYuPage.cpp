/*
 * Sells one pack for money and lets the player claim it once its state is Waiting. build() draws
 * the hero, the awards and the price, which are the same for every player, while refresh() uses
 * the state of the offer to choose between the buy and claim buttons. The tap handlers are free
 * functions that ask the gift handler again, so they act on the state at the tap and do nothing
 * when there is no offer.
 */
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/vip/qyVipHandler.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/gift/GiftPage.h"
#include "gamelogic/net/gainedHeroes.h"
#include "protocol/vip/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

enum Text { Title = 11454, Contents = 11567 };

constexpr int kGoods = 40006, kHero = 2002;

// Awards and price are looked up under this fixed id, while buying and claiming send the GoodsId
// of the offer.
const std::vector<Award>& contents() { return g_VipShopTable.getOrEmpty(kGoods).awardList; }

void buy() {
    const auto offer = g_Self->kGiftHandler->getGuanYuInfo();
    if (!offer) return;
    // refresh() shows the buy button in every state but Waiting, so a tap after the claim ends up
    // here.
    if (offer->State == ClaimState::Taken) return g_Bubble.bubbleInfo(texts::Bought);
    qyChannelUtil_Pay::onPay(offer->GoodsId);
}

void claim() {
    const auto offer = g_Self->kGiftHandler->getGuanYuInfo();
    if (!offer) return;
    ask::WS_Vip_LimitAward_Req(offer->GoodsId);
}

void showContents() {
    // The preview window takes an item record, so a temporary one is filled with the title, the
    // text and the pack's awards.
    qyItemRecord box;
    box.name.text = getStringTable(Title);
    box.description.text = getStringTable(Contents);
    for (const Award& award : contents()) box.box.push_back({.award = award});
    showBoxPreViewWnd(&box);
}

/// A hero with his weapon and his horse, once.
class GuanYuPage : public GiftPage {
public:
    explicit GuanYuPage(qyBaseWnd& window) : GiftPage(window, "guan_yu") {}

    void build() override {
        part<Pedestal>("figure").show(kHero);
        showAwards(part("awards"), contents(), {.glow = true});
        setText("lbPrice", moneyText(kGoods));
        onTap("btnBuy", buy);
        onTap("btnClaim", claim);
        onTap("btnPreview", showContents);
    }

    void refresh() override {
        const auto offer = g_Self->kGiftHandler->getGuanYuInfo();
        if (!offer) return;
        const bool isWaiting = offer->State == ClaimState::Waiting;
        for (const char* control : {"lbPrice", "btnBuy"}) setShown(control, !isWaiting);
        setShown("btnClaim", isWaiting);
        setClaim("btnClaim", ClaimState::Waiting);
    }
};

const GiftPages registered = {{EGiftType::GuanYu, giftPage<GuanYuPage>}};

}  // namespace
