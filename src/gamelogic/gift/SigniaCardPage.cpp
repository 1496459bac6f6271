/*
 * Sells a card that pays out daily and hands out each day's share, all through one button. The
 * state of the standing activity decides what the page shows and what a tap does: NotReached
 * offers the card for money, Waiting claims the day's share, and Taken just gives a hint. What is
 * on sale comes from a separate activity of the operators, so the card can be known while there is
 * nothing to buy.
 */
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/gift/GiftPage.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/gift/SigniaGains.h"
#include "gamelogic/vip/Openers.h"
#include "protocol/records/GmGifts.h"
#include "protocol/records/StandingActivities.h"
#include "protocol/welfare/Messages.h"

namespace {

enum Text { TakenToday = 10085, DaysLeft = 11355 };

std::optional<SigniaCard> card() { return standing<SigniaCard>("SigniaCard"); }
/// What the operators sell it as, 0 while they don't.
int goodsId() { return readAs<SigniaOffer>(currentGmActivity("SigniaCard")).GoodsId; }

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
        const auto told = card();
        if (!told) return;
        // Has to come before the two lines below, which have the last word on whether the button
        // is enabled and grey.
        setClaim("btnGet", told->State);
        part<Button>("btnGet").setEnabled(true);  // to say that it was taken
        part("btnGet").setGrey(told->State == ClaimState::Taken);
        if (told->State == ClaimState::NotReached)
            showOffer();
        else
            showRunning(*told);
    }

private:
    void showOffer() {
        showGains(signiaGains(), SigniaCard::kDays);
        setText("lbDays", getStringTable(texts::LastsSevenDays));
        // With nothing on sale the title isn't replaced by a price, and get() lets the tap pass
        // without effect.
        if (goodsId() != 0) part<Button>("btnGet").setTitle(moneyText(goodsId()));
    }

    void showRunning(const SigniaCard& running) {
        const bool isTaken = running.State == ClaimState::Taken;
        // Today no longer counts once it is taken: 5 days left become 4. The lower bound keeps a
        // taken last day from giving -1.
        const int days = std::max(running.LeftDay - (isTaken ? 1 : 0), 0);
        // Leaves atOnce empty, so that part is hidden and the worth covers just the days still to
        // come.
        showGains({.daily = running.AwardList}, days);
        setText("lbDays", formatText(DaysLeft, days));
    }

    void showGains(const SigniaGains& gains, int days) {
        showSigniaGains(*this, gains);
        setText("lbWorth", formatText(texts::WorthInDiamonds, gains.worthFor(days)));
    }

    static void get() {
        // Reads the state again, as it may have changed since the page was drawn.
        const auto told = card();
        if (!told) return;
        if (told->State == ClaimState::Taken) return g_Bubble.bubbleInfo(TakenToday);
        if (told->State == ClaimState::Waiting) {
            ask::WS_ActivityAct_SigniaCard_Req();
        } else if (goodsId() != 0) {
            qyChannelUtil_Pay::onPay(goodsId());
        }
    }
};

const GiftPages registered = {{EGiftType::SigniaCard, giftPage<SigniaCardPage>}};

}  // namespace
