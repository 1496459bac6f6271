/*
 * Runs the window that exchanges diamonds for gold, stamina and the like, and sets the terms on
 * which such a request may be sent. refresh picks the exchange and showTerms writes times, cost
 * and gain, again whenever wealth, day or connection change. A tap goes through use, which
 * compares the present deal with the one agreed to. The answer's event updates the terms first and
 * then plays the result. The functions below the class judge requests by their own content, so
 * they don't depend on the window.
 */
#include "base/event/qyGameEvent.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/GameData.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/shop/Events.h"
#include "gamecore/player/told.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/shop/Openers.h"
#include "protocol/shop/DailyExchange.h"
#include "protocol/shop/DiamondOffer.h"
#include "protocol/shop/Messages.h"
#include "tables/common/qyIconHelper.h"

namespace {

enum Text { UsedUp = 10123, TimesLeft = 10577, Factor = 11458, EnoughStamina = 27105 };

/// The greatest factors are the rarest.
std::pair<Color, Color> gradientOf(int factor) {
    // Factors from 2 to 5 fall through to green, as would one above 10. showFactor turns back at 1
    // or less before it gets here.
    if (factor == 10) return {LABEL_COLOR_RED_TOP, LABEL_COLOR_RED_BOTTOM};
    if (factor == 9) return {LABEL_COLOR_YELLOW_TOP, LABEL_COLOR_YELLOW_BOTTOM};
    if (factor == 8) return {LABEL_COLOR_PURPLE_TOP, LABEL_COLOR_PURPLE_BOTTOM};
    if (factor == 6 || factor == 7) return {LABEL_COLOR_BLUE_TOP, LABEL_COLOR_BLUE_BOTTOM};
    return {LABEL_COLOR_GREEN_TOP, LABEL_COLOR_GREEN_BOTTOM};
}

/// Turns diamonds into gold, stamina and the like. It stays open for the next time.
class qyGoldenTouchWnd : public qyBaseWnd {
public:
    // Notes where the layout puts the result before an animation has moved it, so that showResult
    // can put it back there.
    qyGoldenTouchWnd() : qyBaseWnd("shop/golden_touch"), resultPlace_(part("result").position()) {}

    void refresh(EExchangeType type) {
        exchange_ = findDailyExchange(type);
        const auto [icon, name, description] = qyIconHelper::getExchangeValue(type);
        setPicture("spGoods", icon);
        setText("lbTitle", name);
        setText("lbDescription", description);
        setShown("lbStamina", type == EExchangeType::Tili);
        setShown("result", false);
        setShown("lbFactor", false);
        showTerms();
        // Has to follow showTerms, which sets shown_. It also overrides what showTerms may have
        // made of agreed_ by comparing with the count of another exchange.
        agreed_ = shown_;
    }

private:
    void build() override {
        qyUIEffect::runFadeToAction(part("spGlow"));
        part("result").setCascadesOpacity(true);
        // The request is built when it is asked for, not here, since build runs before an exchange
        // is chosen and a later refresh may choose another.
        onTapUnless(part<Button>("btnUse"), inTheWayOf([this] { return exchange(); }), [this] { use(); });
        on(qyGameEvent::Event_GoldTouch_Ack, [this] {
            showTerms();
            showResult(g_GameData["GoldTouchViolent"]);
        });
        // More diamonds, a higher VIP level or a new day.
        onWhileShown({qyGameEvent::Event_Update_Wealth, qyGameEvent::Event_Update_Diamond,
                      qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected},
                     [this] { showTerms(); });
    }

    // Without a daily exchange there is an empty request, so callers needn't check the pointer.
    UnsentRequest exchange() const {
        return exchange_ ? request::WS_Common_DiamondExchange(exchange_->type, 1) : UnsentRequest();
    }

    // These three give 0 while no exchange is found, so the terms can be shown without a check of
    // their own. The cost is that of the next use: with 2 used today it is the price of the third.
    int used() const { return exchange_ ? told(exchange_->usedToday) : 0; }
    int limit() const { return exchange_ ? exchange_->limit(g_GameData.BaseInfo.VipLevel) : 0; }
    int cost() const { return exchange_ ? exchange_->price(used()) : 0; }
    bool canPay() const { return g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Diamond, cost()); }

    void showTerms() {
        setText("lbTimes", formatText(TimesLeft, limit() - used(), limit()));
        setNumber("lbCost", cost());
        part<Label>("lbCost").setColor(canPay() ? Color{255, 245, 160} : Color{255, 0, 0});
        setNumber("lbGain", exchange_ ? exchange_->gain() : 0);
        // A price that has been paid is agreed to. It mustn't rise under the finger.
        if (used() > std::exchange(used_, used())) agreed_ = shown_;
        // Has to come after the comparison, which needs the deal of the showing before. If used_
        // was 2 and 3 is told now, the deal for the third use becomes agreed_, and only then does
        // shown_ take that for the fourth. On a new day the count falls, say from 3 to 0, and
        // agreed_ stays as it was.
        shown_ = dealOf(exchange());
    }

    // Sends the agreed deal along only if the present one is no worse. A dearer exchange goes
    // without it, as the earlier yes doesn't cover the higher price.
    void use() const {
        const bool isDearer = isWorse(dealOf(exchange()), agreed_);
        isDearer ? send(exchange()) : send(exchange(), agreed_);
    }

    void showResult(const Value& result) {
        // The answer may find the window closed, or bring no factor; there is nothing to play
        // then.
        if (!isShow() || !result.has("Violent")) return;
        auto& icon = part<qyItem>("gained");
        icon.refreshAward({ECommonAwardType::Gold, 0, 100});
        for (const Award& award : readAwards(result["AwardList"])) icon.refreshAward(award, {.tip = false});

        // A second use may come while the last result still fades. Its actions are stopped and
        // their changes undone, or the panel would start half faded, and higher each time, as
        // moveBy counts from where it stands.
        Node& panel = part("result");
        panel.stopActions();
        panel.setPosition(resultPlace_);
        panel.setOpacity(255);
        panel.setVisible(true);
        g_Audio.playSound(AudioDefine::UI_AWARD);
        // Rests for 0.9, then fades and rises by 60 together for 1.5, so it is hidden after 2.4 in
        // all.
        panel.run(sequence(engine::wait(0.9), together(engine::fadeTo(1.5, 0), engine::moveBy(1.5, {0, 60})),
                           engine::hideNode()));
        showFactor(result["Violent"].integer());
    }

    /// It comes down from as many times its size.
    void showFactor(int factor) {
        auto& label = part<Label>("lbFactor");
        // Hides the factor of the last use first, so that it isn't seen during the wait, nor at
        // all if this one is 1 or less.
        label.stopActions();
        label.setVisible(false);
        if (factor <= 1) return;
        // The factors' texts lie in a row behind the base id: 2 gives 11460 and 10 gives 11468.
        label.setText(getStringTable(Factor + factor));
        const auto [top, bottom] = gradientOf(factor);
        label.setGradient(top, bottom);
        label.run(sequence(engine::wait(0.2), engine::call([&label, factor] {
                               label.setScale(static_cast<float>(factor));
                               label.setVisible(true);
                           }),
                           engine::scaleTo(0.2, 1)));
    }

    // Null before the first refresh, and for a type without a daily exchange.
    const DailyExchange* exchange_ = nullptr;
    // The uses today as of the last showTerms. A rise tells that an exchange was paid meanwhile.
    int used_ = 0;
    /// The window came up with this price, or it was paid last.
    Deal agreed_;
    // The deal of the latest showTerms, kept apart from agreed_ because it may be dearer.
    Deal shown_;
    Vec2 resultPlace_;
};

const RegisterWnd<qyGoldenTouchWnd> registered(showGoldenTouch);

/// Nothing for what is sold in any number.
const DailyExchange* exchangeOf(const Value& request) {
    return findDailyExchange(readAs<EExchangeType>(request["ExchangeType"]));
}
int timesOf(const Value& request) { return request["CountTime"].integer(); }

// What is sold in any number has no daily limit to run into, so its answer is empty. Otherwise a
// refusal for HeroAtItsHeight gets the words on stamina, and other refusals those on used up
// times.
std::string whyNot(const Value& request) {
    const DailyExchange* exchange = exchangeOf(request);
    if (!exchange) return "";
    const auto refusal = exchange->refusal(g_GameData, told(exchange->usedToday), timesOf(request));
    return tellIf(refusal.has_value(), refusal == EErrorCode::HeroAtItsHeight ? EnoughStamina : UsedUp);
}
// A daily exchange works out its price from the uses so far and the number wanted. Other goods
// have one price for each: 3 at 50 diamonds cost 150.
std::vector<Award> priceOf(const Value& request) {
    const int times = timesOf(request);
    if (const DailyExchange* exchange = exchangeOf(request))
        return inDiamonds(exchange->price(told(exchange->usedToday), times));
    const auto type = readAs<EExchangeType>(request["ExchangeType"]);
    return inDiamonds(diamondPrice(type, g_Self->kGmActivityHandler->isDiscountBar()) * times);
}
const AskFirst terms = {{MSG_ID::WS_Common_DiamondExchange_Req, {.obstacle = whyNot, .price = priceOf}}};

}  // namespace
