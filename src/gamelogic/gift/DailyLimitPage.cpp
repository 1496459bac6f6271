/*
 * Lists up to three packs with their buttons, and the time until they are renewed. What a pack
 * holds comes from the shop table, how far the player has got with it from DailyLimitShop, and
 * showPack joins the two by goods id. refresh fills the whole list, while onSecond redraws the
 * clock alone.
 */
#include "base/data/entryWith.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/told.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/gift/GiftPage.h"
#include "gamelogic/gift/GoodsCard.h"
#include "protocol/records/PaidGifts.h"
#include "protocol/records/VipInfo.h"
#include "protocol/vip/Messages.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

enum Text { TimesLeft = 10575, RefreshedIn = 11502 };

constexpr std::size_t kPanels = 3;

std::vector<const qyVipShopRecord*> packs() {
    auto packs = g_VipShopTable.having(&qyVipShopRecord::goodsType, EVipGoodsType::DailyLimit);
    std::ranges::sort(packs, {}, [](const auto* goods) { return goods->id; });
    // Keeps the three lowest ids. The min matters when there are fewer: resizing 2 packs to 3
    // would add a null pointer, which showPack would then read.
    packs.resize(std::min(packs.size(), kPanels));
    return {packs.begin(), packs.end()};
}

void showPack(Row& panel, const qyVipShopRecord* goods) {
    const auto shop = told(&VipInfo::DailyLimitShop);
    // Points into the local shop, so it mustn't be used after this call. The tap on btnBuy
    // therefore captures only whether the pack was found, and does nothing if it wasn't.
    const auto* offered = entryWith(shop, &LimitedGift::GoodsId, goods->id);
    const LimitedGift gift = offered ? *offered : LimitedGift();
    const ClaimState state = gift.State;
    const int left = gift.LeftCount;
    panel.setText("lbName", g_VipShopTable.getGoodName(goods->id));
    showContents(panel, goods->awardList);
    panel.part<Button>("btnBuy").setTitle(moneyText(goods->id));
    panel.setShown("btnBuy", state == ClaimState::NotReached);
    panel.setShown("btnClaim", state != ClaimState::NotReached);
    panel.setClaim("btnClaim", state);
    // With the award taken and 2 times left the label shows; at 0 it disappears.
    panel.setShown("lbLeft", state == ClaimState::Taken && left > 0);
    panel.setText("lbLeft", formatText(TimesLeft, left));
    panel.onTap("btnBuy", [id = goods->id, isOffered = offered != nullptr] {
        if (isOffered) qyChannelUtil_Pay::onPayWithMoney(id);
    });
    panel.onTap("btnClaim", [id = goods->id] { ask::WS_Vip_LimitAward_Req(id); });
}

/// Three small packs a day.
class DailyLimitPage : public GiftPage {
public:
    explicit DailyLimitPage(qyBaseWnd& window) : GiftPage(window, "daily_limit") {}

    void refresh() override {
        list().fill(packs(), showPack);
        // Sets the clock at once instead of waiting for the next second.
        onSecond();
    }

    void onSecond() override {
        setText("lbTime", getStringTable(RefreshedIn) + g_Self->kTimeHandler->getRefreshLeftTime());
    }
};

const GiftPages registered = {{EGiftType::DailyLimit, giftPage<DailyLimitPage>}};

}  // namespace
