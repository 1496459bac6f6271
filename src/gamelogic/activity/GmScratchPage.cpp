/*
 * Shows a card whose fields are scratched with tickets, the prizes for its symbols, and a button
 * that resets it. A field's symbol decides whether it can be tapped, with 0 for one still covered.
 * Scratching and claiming are checked on the page and sent from there. A reset goes through
 * onTapSend() instead, and the terms at the end, listed under its message, give its obstacle,
 * price and question from the activity that the request names.
 */
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/activity/gmTime.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/ScratchCards.h"
#include "tables/bag/BagEnums.h"

namespace {

enum Text {
    Title = 14034,
    Words = 14060,
    NoTicket = 10104,
    BestPrize = 10391,
    LeastPrize = 10394,
    AllUncovered = 10413,
    ResetsLeft = 10414,
    AskToReset = 10415,
    AskToPayReset = 27508,
    Untouched = 27509,
    NoResetsLeft = 27511
};
constexpr int kFields = ScratchCards::kFields;
constexpr std::size_t kBalls = 3;

int tickets() { return g_Self->kBagItemHandler->getItemCount(EMaterialType::ScratchTicket); }

/// The covered card is the picture of symbol 0.
std::string cardPicture(int symbol) { return fmt::format("image/scratch/card_{}.png", symbol); }

/// A card of covered fields. Each ticket uncovers one, and their symbols win prizes.
class GmScratchPage : public GmPageOf<ScratchCards> {
public:
    GmScratchPage(qyBaseWnd& window, const GmTab& tab)
        : GmPageOf(window, tab, "scratch", "activity/gm_draws") {}

    void build() override {
        for (int field = 1; field <= kFields; ++field)
            onTap(fieldName(field), [this, field] { scratch(field); });
        // The request is made at the tap, so it carries the id of the activity as last refreshed.
        onTapSend(part<Button>("btnReset"), [this] { return request::WS_ActivityGm_ScratchReset(actId()); });
    }

private:
    static std::string fieldName(int field) { return fmt::format("card.{}", field); }
    // Fields count from 1 and the vector from 0. A card that is told with fewer symbols leaves the
    // rest covered: with 4 of them, field 4 reads card[3] and field 5 gives 0.
    int symbolAt(int field) const {
        const std::vector<int>& card = activity().ScratchCard;
        return field <= std::ssize(card) ? card[static_cast<std::size_t>(field - 1)] : 0;
    }

    void show() override {
        showHead();
        list().fill(activity().ScratchPrize,
                    [this](Row& row, const ScratchCards::Win& prize) { showPrize(row, prize); });
        setNumber("lbTickets", tickets());
        showCard();
        showReset();
    }

    void showCard() {
        for (int field = 1; field <= kFields; ++field) {
            auto& card = part<Button>(fieldName(field));
            card.setPicture(cardPicture(symbolAt(field)));
            card.setEnabled(symbolAt(field) == 0);
            // An uncovered field can't be tapped, yet its symbol is to show in full colour,
            // whatever disabling did to the button.
            card.setGrey(false);
        }
    }

    void showReset() {
        const int price = activity().ResetDiamond;
        const bool isAnyCovered = std::ranges::count(activity().ScratchCard, 0) > 0;
        // A price of 0 means a free reset: the diamond icon goes and a word takes the place of the
        // number.
        setShown("spPrice", price != 0);
        setText("lbPrice", price == 0 ? getStringTable(texts::Free) : std::to_string(price));
        setText("lbReset", isAnyCovered ? formatText(ResetsLeft, activity().resetsLeft(), activity().ResetMax)
                                        : getStringTable(AllUncovered));
    }

    void showPrize(Row& row, const ScratchCards::Win& prize) {
        const int grade = BestPrize + prize.Prize;
        // Prizes 0, 1 and 2 give texts 10391 to 10393. Any other number, a negative one included,
        // falls back to 10394 for the least prize.
        row.setText("lbGrade", getStringTable(grade >= BestPrize && grade < LeastPrize ? grade : LeastPrize));
        for (std::size_t place = 0; place < kBalls; ++place) {
            const std::string ball = fmt::format("ball.{}", place + 1);
            row.setShown(ball, place < prize.BallList.size());
            // The same test as for showing the ball keeps the index within a list shorter than
            // kBalls.
            if (place < prize.BallList.size()) row.setPicture(ball, cardPicture(prize.BallList[place]));
        }
        showAwards(row.part("awards"), prize.AwardList, {.name = false, .glow = true});
        row.setClaim("btnGet", prize.State);
        // All three are copied, as the prize belongs to a record that the next refresh replaces. A
        // tap on a prize that isn't waiting sends nothing.
        row.onTap("btnGet", [id = actId(), state = prize.State, index = prize.Index] {
            if (state == ClaimState::Waiting) ask::WS_ActivityGm_ScratchGetAward_Req(id, index);
        });
    }

    // An uncovered field is passed over without a word. After that the period is checked before
    // the tickets, so the player gets one reason at a time. The field is sent as it is counted
    // here, from 1.
    void scratch(int field) const {
        if (symbolAt(field) != 0) return;
        if (const std::string reason = notNow(); !reason.empty()) return g_Bubble.bubbleInfo(reason);
        if (tickets() < 1) return g_Bubble.bubbleInfo(NoTicket);
        ask::WS_ActivityGm_ScratchCard_Req(actId(), field);
    }
};

const GmPages registered = {gmPage<GmScratchPage>(Title, Words)};

// Goes by the id in the request and not by a page, so the terms below can be worked out without
// one.
const Value& toldCard(const Value& request) {
    return g_Self->kGmActivityHandler->getInfoByActId("ScratchCard", request["ActId"]);
}
ScratchCards cardOf(const Value& request) { return readAs<ScratchCards>(toldCard(request)); }
const AskFirst terms = {
    {MSG_ID::WS_ActivityGm_ScratchReset_Req,
     {.obstacle =
          [](const Value& request) {
              // The first reason that applies is the one told: no resets left, then a card with
              // nothing uncovered, then the period.
              const ScratchCards card = cardOf(request);
              if (card.resetsLeft() <= 0) return getStringTable(NoResetsLeft);
              return card.isUntouched() ? getStringTable(Untouched) : gmObstacle(toldCard(request));
          },
      .price = [](const Value& request) { return inDiamonds(cardOf(request).ResetDiamond); },
      .offer =
          [](const Value& request) {
              // The question names a price only if there is one, in line with what the button
              // shows.
              const int price = cardOf(request).ResetDiamond;
              return price == 0 ? getStringTable(AskToReset) : formatText(AskToPayReset, price);
          }}}};

}  // namespace
