/*
 * Lets the player choose a count and then buys a currency or takes an activity's offer that many
 * times. refresh stores the caller's data, finds out whether the mode is in kPurchases, sets the
 * counter's range and draws the rest. Each change of the counter runs refreshNum, which rewrites
 * the prices and rebuilds take_, the request for the chosen count. Confirming goes to askToBuy for
 * what costs diamonds and to exchange for everything else.
 */
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/Counter.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/itemRequests.h"
#include "gamelogic/bag/tradeText.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/shop/DiamondOffer.h"
#include "protocol/shop/Messages.h"
#include "tables/common/Currency.h"
#include "tables/common/qyDataConfig.h"

namespace {

using enum EBatchType;
using Money = ECommonAwardType;

enum Text { TooFewDiamonds = 10078, Cancel = 10359, BuyTitle = 10802, ExchangeTitle = 10803 };

/// A currency that is bought for diamonds, or tavern cards for friend points.
struct Purchase {
    EBatchType mode;
    Money currency;
    EExchangeType exchange;
    // The cap for one purchase. It is read only for what costs diamonds, as are `exchange` and
    // `question`, so the row of the tavern cards leaves all three empty.
    int most;
    /// Interface texts. Without a description, the price isn't shown before the question.
    int name, description, question;
};
// clang-format off
constexpr Purchase kPurchases[] = {
    {E_BARCARD,           Money::BarCard,           {},                               0,  10503, 10504, 0},
    {E_BARMONEY,          Money::BarMoney,          EExchangeType::BarMoney,          20, 10505, 10506, 10566},
    {E_WISHTICKET,        Money::WishTicket,        EExchangeType::WishTicket,        60, 10533, 10534, 10567},
    {E_GOLDENKEY,         Money::GoldenKey,         EExchangeType::GoldenKey,         60, 11585, 11586, 11589},
    {E_TIGERTALLY,        Money::TigerTally,        EExchangeType::TigerTally,        60, 11505, 11506, 11603},
    {E_ARTIFACTSOUL,      Money::ArtifactSoul,      EExchangeType::ArtifactSoul,      60, 11800, 0,     11810},
    {E_ARTIFACTMONEY,     Money::ArtifactMoney,     EExchangeType::ArtifactMoney,     60, 11801, 0,     11810},
    {E_ARTIFACTWHEELCOIN, Money::ArtifactWheelCoin, EExchangeType::ArtifactWheelCoin, 60, 11806, 0,     11810},
};
// clang-format on
constexpr EBatchType kSteppingByTen[] = {E_BARMONEY,    E_WISHTICKET, E_KINGROAD,
                                         E_GMSEVENDAYS, E_GOLDENKEY,  E_TIGERTALLY};

/// How many times to buy or exchange one thing.
class qyItemBatchWnd : public qyBaseWnd {
public:
    qyItemBatchWnd() : qyBaseWnd("bag/item_batch") {}

    /// `data` is the caller's entry, or for a currency the count to begin with.
    void refresh(EBatchType mode, Value data, int numAll, const Value& actId, Value extra) {
        // The mode and the purchase must be set before the rest, since prices, goods and limits
        // are derived from them.
        mode_ = mode;
        data_ = std::move(data);
        // An omitted activity or extra keeps the value of the last refresh.
        if (!actId.isNothing()) actId_ = actId;
        if (!extra.isNothing()) extra_ = std::move(extra);
        const auto* found = std::ranges::find(kPurchases, mode, &Purchase::mode);
        // Null marks a mode that isn't a currency, where the offer itself tells goods and cost.
        purchase_ = found == std::end(kPurchases) ? nullptr : found;

        // What the wallet allows comes first; otherwise the caller's number counts, raised to at
        // least 1.
        numAll_ = mostAffordable().value_or(std::max(numAll, 1));
        // If nothing can be afforded the range is 0 to 0, otherwise it begins at 1.
        counter().setRange(std::min(numAll_, 1), numAll_);
        // Only for diamond purchases is the data read as a starting count; other modes begin with
        // 1.
        counter().setValue(costsDiamonds() ? std::max(data_.integer(), 1) : 1);
        showGoods();
        showControls();
        // Called even if the counter kept its value, because the mode and the offer may have
        // changed and take_ must match them.
        refreshNum();
    }

private:
    void build() override {
        counter().onChange([this] { refreshNum(); });
        // Asks for the mode at the tap, so the one handler bound here serves each later refresh.
        onTap("btnSure", [this] { costsDiamonds() ? askToBuy() : exchange(); });
    }

    // --- prices

    bool costsDiamonds() const { return purchase_ && mode_ != E_BARCARD; }
    bool isDiscounted() const { return mode_ == E_BARMONEY && g_Self->kGmActivityHandler->isDiscountBar(); }
    Money paidIn() const { return costsDiamonds() ? Money::Diamond : Money::FriendPoint; }

    // Of one unit. The flag matters only for diamonds; friend points have a single price.
    double priceAt(bool isHalved) const {
        return costsDiamonds() ? diamondPrice(purchase_->exchange, isHalved)
                               : qyDataConfig::m_kCommonCfg.barCardExchange.friendPoint;
    }
    double fullPrice() const { return priceAt(false); }
    double price() const { return priceAt(isDiscounted()); }

    /// Nothing where the caller knows.
    std::optional<int> mostAffordable() const {
        if (!purchase_) return std::nullopt;
        // A price of 0 gives no units instead of a division by zero. With 450 diamonds at 100
        // each, 4.5 is rounded down to 4.
        const double units = price() > 0 ? std::floor(g_GameData.Wealth[paidIn()] / price()) : 0;
        // Clamped before the cast, so a huge wallet can't overflow the int: 10000 diamonds at 100
        // each are 100 units, cut to 60 for wish tickets.
        if (costsDiamonds()) return static_cast<int>(std::clamp<double>(units, 0, purchase_->most));
        // Friend points only decide whether there is anything to take. From one unit up, the
        // caller's number sets the limit.
        return units < 1 ? std::optional(0) : std::nullopt;
    }

    // --- what it shows

    /// With all that goes and comes. The tokens of an activity stand beside its offers.
    Value offer() const {
        // For E_EXCHANGE the offer lies in the extra and the data only adds the id of the token.
        if (mode_ != E_EXCHANGE) return data_;
        Value offer = extra_;
        offer.member("TemplateId") = data_["TemplateId"];
        return offer;
    }
    /// Only exchanges for points have it.
    Value rewardOutside() const { return mode_ == E_KINGROAD || mode_ == E_GMSEVENDAYS ? extra_ : Value(); }

    std::vector<Award> goods() const {
        // The count on the icon is what the player owns, not what is about to be bought.
        if (purchase_)
            return {{purchase_->currency, 0, static_cast<int>(g_GameData.Wealth[purchase_->currency])}};
        if (mode_ == E_MutualExchange) return readAwards(data_["ExchangeList"]);
        if (mode_ == E_EXCHANGE) return {tokensOrDiamonds()};
        // Of a list of awards only the first is shown; the remaining modes have their reward in
        // the extra.
        return {readAward(mode_ == E_BUY || mode_ == E_JIZI ? data_["AwardList"][0] : extra_)};
    }

    /// What one exchange takes; some take no tokens.
    Award tokensOrDiamonds() const {
        // Tokens take precedence: a cost of 5 tokens and 50 diamonds gives the 5 tokens, while 0
        // tokens and 50 diamonds give the diamonds.
        const int tokens = extra_["CostNum"].integer(), diamonds = extra_["CostDiamond"].integer();
        if (tokens == 0 && diamonds > 0) return {Money::Diamond, 0, diamonds};
        return {Money::Item, data_["TemplateId"].integer(), tokens};
    }

    void showGoods() {
        fillPlaces("goods", goods(), [this](Parts& slot, const Award& award) {
            slot.part<qyItem>("icon").refreshAward(award, {.name = false});
            slot.setText("lbGoods", purchase_ ? getStringTable(purchase_->name) : award.name());
            // Only heroes and items are coloured by quality; currencies and the rest stay white.
            slot.part<Label>("lbGoods").setColor(
                award.isHero() || award.isItem() ? qyColor::getItemColor(award.colour()) : FONT_COLOR_WHITE);
        });
    }

    void showControls() {
        // Artifact currencies have no description, so their price first appears in the question
        // and the button reads Ok instead of Buy.
        const bool showsPrice = purchase_ && purchase_->description != 0;
        const bool byTen = std::ranges::count(kSteppingByTen, mode_) > 0;
        setText("lbTitle", getStringTable(costsDiamonds() || mode_ == E_BUY ? BuyTitle : ExchangeTitle));
        // The two pairs of buttons exclude each other: steps of ten, or jumps to the ends of the
        // range.
        for (const auto* button : {"btnMinus10", "btnPlus10"}) setShown(button, byTen);
        for (const auto* button : {"btnMin", "btnMax"}) setShown(button, !byTen);
        part<Button>("btnSure").setTitle(getStringTable(showsPrice ? texts::Buy : texts::Ok));
        setShown("price", showsPrice);
        setShown("lbDiscount", isDiscounted());
        // Set even while the price is hidden. Without a purchase paidIn gives friend points, so
        // there is always a currency to look up.
        setPicture("spritePrice", findCurrency(paidIn())->moneyIcon());
        part<Label>("lbPrice").setColor(isDiscounted() ? FONT_COLOR_RED : FONT_COLOR_WHITE);
    }

    void refreshNum() {
        const int count = counter().value();
        // The request contains the count, so it has to be made anew with each change.
        const UnsentRequest take = takeOffer(mode_, actId_, offer()["Index"], count);
        if (!purchase_) {
            const Deal trade = tradeOf(mode_, offer(), count, rewardOutside());
            // Here the terms include the trade, so take_ is bound to the same cost that the label
            // shows.
            take_ = onTheseTerms(take, trade);
            return setText("lbCount", tradeText(trade));
        }
        // Used for tavern cards. Diamond purchases build their own request in askToBuy.
        take_ = onTheseTerms(take);
        setText("lbCount", purchase_->description != 0 ? getStringTable(purchase_->description) : "");
        // The full price stays visible beside the reduced one: at 100 and 50 each, three show 300
        // and 150.
        setNumber("lbPrice", fullPrice() * count);
        setNumber("lbDiscount", price() * count);
    }

    // --- confirming

    void askToBuy() {
        // Golden keys open nothing but the wheel.
        if (mode_ == E_GOLDENKEY && !qyGmActivityHandler::isRunning(currentGmActivity("LocalTurntable")))
            return g_Bubble.bubbleInfo(texts::EventIsOver);
        const int count = counter().value();
        const double total = price() * count;
        // Checked again at the tap, since the wallet may have changed after the range was set, and
        // the count is 0 if nothing was affordable. The window stays open after this message.
        if (count < 1 || total > g_GameData.Wealth[Money::Diamond])
            return g_Bubble.bubbleInfo(TooFewDiamonds);
        // Holds the count chosen now, so this window can hide before the question is answered.
        const auto buy = onTheseTerms(request::WS_Common_DiamondExchange(purchase_->exchange, count));
        showMessageNewBoxWnd(formatText(purchase_->question, total, count, getStringTable(purchase_->name)),
                             getStringTable(texts::Hint), buy, getStringTable(texts::Buy), {},
                             getStringTable(Cancel));
        hide();
    }

    // Hides the window in every case, also when there are too few friend points.
    void exchange() {
        const int count = counter().value();
        if (mode_ == E_BARCARD && count < 1)
            g_Bubble.bubbleInfo(texts::TooFewFriendPoints);
        else if (mode_ == E_BUY)
            showGmShopBuyConfirm(data_, actId_, count);
        else
            take_();
        hide();
    }

    Counter& counter() { return part<Counter>("count"); }

    EBatchType mode_ = E_EXCHANGE;
    // Points into the constant table, so it is not owned and stays valid.
    const Purchase* purchase_ = nullptr;
    Value data_, extra_;
    int numAll_ = 1;
    // Stands until a caller names an activity.
    Value actId_ = 1;
    /// Of what is chosen.
    std::function<void()> take_;
};

const RegisterWnd<qyItemBatchWnd> registered(showItemBatchWnd);

}  // namespace
