#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/gift/GiftPage.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/vip/Openers.h"
#include "protocol/records/GmGifts.h"
#include "tables/common/ClaimState.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

enum Text { TakenToday = 10085, DaysLeft = 11355, Claim = 11357, Lasts = 14066, IsWorth = 14068 };

constexpr int kAtOnce = 1980, kDays = 7, kADayPerLevel = 100, kLeastLevel = 6;

const Value& card() { return g_GameData["ActivityAct"]["SigniaCard"]; }
ClaimState state() { return readAs<ClaimState>(card()["State"]); }
/// What the operators sell it as, 0 while they don't.
int goodsId() { return readAs<SigniaOffer>(g_GameData["ActivityGm"]["SigniaCard"][0]).GoodsId; }

/// A card that brings diamonds for a week, more with every VIP level.
class SigniaCardPage : public GiftPage {
public:
    explicit SigniaCardPage(qyBaseWnd& window) : GiftPage(window, "signia_card") {}

    void build() override {
        g_Self->kGiftHandler->firstSigniaCard = true;
        onTap("btnGet", get);
        onTap("btnVip", [] {
            showGiftWnd.hide();
            showVipBuyWnd();
        });
    }

    void refresh() override {
        if (card().empty()) return;
        showAwards(part("awards"), readAwards(card()["AwardList"]), {});
        part<Button>("btnGet").setGrey(state() == ClaimState::Taken);
        if (state() == ClaimState::NotReached)
            showOffer();
        else
            showRunning();
    }

private:
    void showOffer() {
        const int level = std::max(g_Self->getVipLevel(), kLeastLevel);
        showWorth(level * kDays * kADayPerLevel + kAtOnce);
        setText("lbDays", getStringTable(Lasts));
        if (const auto* goods = g_VipShopTable.getRecord(goodsId()))
            part<Button>("btnGet").setTitle(moneyText(goods->price));
    }

    void showRunning() {
        const bool isTaken = state() == ClaimState::Taken;
        const int days = std::max(card()["LeftDay"].integer() - (isTaken ? 1 : 0), 0);
        showWorth(g_Self->getVipLevel() * days * kADayPerLevel);
        setText("lbDays", formatText(DaysLeft, days));
        part<Button>("btnGet").setTitle(getStringTable(isTaken ? TakenToday : Claim));
    }

    void showWorth(int diamonds) { setText("lbWorth", formatText(IsWorth, diamonds)); }

    static void get() {
        if (!card().isTable()) return;
        if (state() == ClaimState::Taken) return g_Bubble.bubbleInfo(TakenToday);
        if (state() == ClaimState::Waiting) {
            g_WsMsgHandler->WS_ActivityAct_SigniaCard_Req();
        } else if (goodsId() != 0) {
            qyChannelUtil_Pay::onPay(goodsId());
        }
    }
};

const GiftPages registered = {{EGiftType::SigniaCard, giftPage<SigniaCardPage>}};

}  // namespace
