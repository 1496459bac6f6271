/*
 * Draws two cards and their joint award, and turns taps into purchases or claims. One page class
 * serves both pairs: a CardPair holds the functions that read the records into Offers and send the
 * requests. The page keeps no Offer, so each refresh and each tap on a card reads the state anew.
 */
#include "base/data/readIfTold.h"
#include "base/text/texts.h"
#include "gamecore/player/told.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/gift/GiftPage.h"
#include "protocol/records/PaidGifts.h"
#include "protocol/records/VipInfo.h"
#include "protocol/welfare/Messages.h"
#include "tables/common/qyIconHelper.h"
#include "tables/vip/VipSettings.h"
#include "tables/vip/qyVipShopTable.h"

// Two pages, each with two cards that bring diamonds every day, and an award for days on which both run.
namespace {

enum Text { Waits = 11492, Promise = 11493 };
enum Place { First, Second };

/// A card, or what both together bring. Its award is `NotReached` while it doesn't run.
struct Offer {
    std::vector<Award> awards;
    ClaimState state{};
    // The days left while a card runs, and its whole term while it doesn't, so the panel tells
    // what a purchase would bring. For both together, the days until the first of the two runs
    // out.
    int days = 0;
    // Set for single cards only: the joint award can't be bought, so its offer keeps 0 here and an
    // empty price.
    int goodsId = 0;
    std::string price = {};
};

/// In what the two pages differ.
struct CardPair {
    int title;
    /// Nothing where the server hasn't told of it.
    std::optional<Offer> (*card)(Place place);
    std::optional<Offer> (*both)();
    // Gets the offer just read, because paying needs its goodsId; a claim needs no more than the
    // place.
    void (*buy)(const Offer& card);
    void (*claim)(Place place);
    void (*claimForBoth)();
};

// --- month cards ------------------------------------------------------------------------------------------

constexpr int kMonth = 30;

std::optional<MonthCard> monthCard(Place place) {
    return ifTold(place == First ? &VipInfo::MonthCard : &VipInfo::SuperMonthCard);
}

std::optional<Offer> readMonthCard(Place place) {
    const auto card = monthCard(place);
    if (!card) return std::nullopt;
    // Indexed by Place, so the order has to stay First, then Second.
    constexpr int kGoods[] = {20001, 30001};
    // A running card with LeftDay 12 gives 12 days; one at NotReached gives 30, whatever its
    // LeftDay says.
    return Offer{card->AwardList, card->DailyAward,
                 card->DailyAward == ClaimState::NotReached ? kMonth : card->LeftDay, kGoods[place],
                 moneyText(kGoods[place])};
}

std::optional<Offer> readBothMonthCards() {
    const auto both = ifTold(&VipInfo::TwoCard);
    if (!both) return std::nullopt;
    const auto daysOf = [](Place place) { return monthCard(place).value_or(MonthCard()).LeftDay; };
    // The joint award lasts as long as the shorter card: 12 and 5 days left give 5.
    return Offer{both->AwardList, both->DailyAward, std::min(daysOf(First), daysOf(Second))};
}

void claimMonthCard(Place place) {
    ask::WS_ActivityAct_VipCardAward_Req(place == First ? EVipGoodsType::Month : EVipGoodsType::SuperMonth);
}

const CardPair kMonthCards = {11452,
                              readMonthCard,
                              readBothMonthCards,
                              [](const Offer& card) { qyChannelUtil_Pay::onPay(card.goodsId); },
                              claimMonthCard,
                              [] { ask::WS_ActivityAct_TwoCardAward_Req(); }};

// --- peak cards -------------------------------------------------------------------------------------------

std::optional<PeakCards> peakCards() { return ifTold(&VipInfo::PeakCard); }

/// Without a number where there is none.
PeakCards::Card peakCard(Place place) {
    const PeakCards cards = peakCards().value_or(PeakCards());
    // The list may be shorter than two, or missing altogether. Callers then get a default Card,
    // which readPeakCard recognises by its GoodsId of 0.
    return place < std::ssize(cards.GoodsList) ? cards.GoodsList[place] : PeakCards::Card();
}

std::optional<Offer> readPeakCard(Place place) {
    const PeakCards::Card card = peakCard(place);
    // Awards and full term come from the settings, state and days left from the server. Both lists
    // are read at the same index, so they have to be in the same order.
    const auto& terms = kVipBase.peakCard.goodsList;
    if (card.GoodsId == 0 || place >= std::ssize(terms)) return std::nullopt;
    return Offer{terms[place].dailyAward, card.DailyAward,
                 card.DailyAward == ClaimState::NotReached ? terms[place].cardDays : card.LeftDay,
                 card.GoodsId, moneyText(card.GoodsId)};
}

std::optional<Offer> readBothPeakCards() {
    const std::vector<Award>& awards = kVipBase.peakCard.twoCardAward;
    const auto cards = peakCards();
    // Without awards in the settings there is no joint offer, even if both cards run.
    if (awards.empty() || !cards) return std::nullopt;
    const PeakCards::Card first = peakCard(First), second = peakCard(Second);
    ClaimState state = cards->TwoPeakState;
    // The server may be late to tell that both run.
    const bool bothRun =
        first.DailyAward != ClaimState::NotReached && second.DailyAward != ClaimState::NotReached;
    // Raised from NotReached alone, so a Taken told by the server stays Taken and the award isn't
    // offered a second time.
    if (bothRun && state == ClaimState::NotReached) state = ClaimState::Waiting;
    // Capped at 30 days: 45 and 60 left give 30, while 45 and 8 give 8.
    return Offer{awards, state, std::min({first.LeftDay, second.LeftDay, kMonth})};
}

// Two things differ from the month cards besides the records: payment goes through onPayWithMoney,
// and a claim names the card by its GoodsId, looked up at the tap.
const CardPair kPeakCards = {
    27400,
    readPeakCard,
    readBothPeakCards,
    [](const Offer& card) { qyChannelUtil_Pay::onPayWithMoney(card.goodsId); },
    [](Place place) { ask::WS_ActivityAct_PeakCardAward_Req(peakCard(place).GoodsId); },
    [] { ask::WS_ActivityAct_PeakTwoCardAward_Req(); }};

// --- the page ---------------------------------------------------------------------------------------------

class CardPairPage : public GiftPage {
public:
    CardPairPage(qyBaseWnd& window, const CardPair& pair) : GiftPage(window, "card_pair"), pair_(pair) {}

    void build() override {
        setText("lbTitle", getStringTable(pair_.title));
        for (const Place place : {First, Second})
            onTap(panelOf(place) + "btnGet", [this, place] { getFrom(place); });
        // Unlike a card's button, this one never buys; showBoth hides it while the state is
        // NotReached.
        onTap("both.btnGet", [this] { pair_.claimForBoth(); });
    }

    void refresh() override {
        for (const Place place : {First, Second}) {
            // Without an offer the panel stays as it was last drawn.
            if (const auto card = pair_.card(place)) showCard(panelOf(place), *card);
        }
        if (const auto both = pair_.both()) showBoth(*both);
    }

private:
    // Places count from 0 and panels from 1, so First gives "card1."; the dot lets callers append
    // the name of a widget.
    static std::string panelOf(Place place) { return fmt::format("card{}.", place + 1); }

    void showCard(const std::string& panel, const Offer& card) {
        const bool runs = card.state != ClaimState::NotReached;
        const auto* goods = g_VipShopTable.getRecord(card.goodsId);
        if (goods) setText(panel + "lbName", goods->goodsName.text);
        if (goods) setPicture(panel + "spCard", "image/vip/" + goods->icon);
        if (goods) setNumber(panel + "lbDiamond", goods->diamond);
        // The panel has room for one award, the first; front() needs the list not to be empty.
        if (!card.awards.empty()) {
            setPicture(panel + "spDaily",
                       qyIconHelper::getMoneyPanelIconPath(card.awards.front().awardType).icon);
            setNumber(panel + "lbDaily", card.awards.front().awardCount);
        }
        setText(panel + "lbDesc", getStringTable(runs ? Waits : Promise));
        showOffer(panel, card);
    }

    void showBoth(const Offer& both) {
        showAwards(part("both.awards"), both.awards);
        const bool runs = both.state != ClaimState::NotReached;
        for (const char* name : {"both.lbDays", "both.btnGet"}) setShown(name, runs);
        setShown("both.lbNeedsBoth", !runs);
        showOffer("both.", both);
    }

    void showOffer(const std::string& panel, const Offer& offer) {
        setText(panel + "lbDays", formatText(texts::Days, offer.days));
        // Has to come before the lines below, which replace the title and the grey at NotReached,
        // where the button sells the card instead of claiming.
        setClaim(panel + "btnGet", offer.state);
        if (offer.state != ClaimState::NotReached) return;
        auto& button = part<Button>(panel + "btnGet");
        button.setTitle(offer.price);
        button.setGrey(false);
    }

    void getFrom(Place place) {
        // Read again rather than kept from the last drawing, so a card paid for in the meantime is
        // claimed and not bought once more.
        const auto card = pair_.card(place);
        if (!card) return;
        if (card->state == ClaimState::NotReached)
            pair_.buy(*card);
        else
            pair_.claim(place);
    }

    // Held by reference, so the pair must outlive the page; kMonthCards and kPeakCards do, as
    // constants of the file.
    const CardPair& pair_;
};

// The pair is a template argument because GiftPages takes plain function pointers, which have no
// room for a captured value.
template <const CardPair& pair>
std::unique_ptr<Page> makePage(qyBaseWnd& window) {
    return std::make_unique<CardPairPage>(window, pair);
}

const GiftPages registered = {
    {EGiftType::TwoCard, makePage<kMonthCards>},
    {EGiftType::PeakCard, makePage<kPeakCards>},
};

}  // namespace
