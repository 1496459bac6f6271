#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/GmPage.h"
#include "gamelogic/common/qyItem.h"
#include "tables/bag/BagEnums.h"
#include "tables/common/ClaimState.h"

namespace {

enum Text {
    Words = 14060,
    NoTicket = 10104,
    BestPrize = 10391,
    LeastPrize = 10394,
    Free = 10412,
    AllUncovered = 10413,
    ResetsLeft = 10414,
    AskToReset = 10415
};
constexpr int kFields = 9, kBalls = 3;

int tickets() { return g_Self->kBagItemHandler->getItemCount(EMaterialType::ScratchTicket); }

/// The covered card is the picture of symbol 0.
std::string cardPicture(const Value& symbol) {
    return fmt::format("image/scratch/card_{}.png", symbol.integer());
}

/// A card of covered fields. Each ticket uncovers one, and their symbols win prizes.
class GmScratchPage : public GmPage {
public:
    GmScratchPage(qyBaseWnd& window, const GmTab& tab)
        : GmPage(window, tab, "scratch", "activity/gm_draws") {}

    void build() override {
        for (int field = 1; field <= kFields; ++field)
            onTap(fieldName(field), [this, field] { scratch(field); });
        onTap("btnReset", [this] {
            g_MessageBox.showYesNo(getStringTable(AskToReset),
                                   [id = actId()] { g_WsMsgHandler->WS_ActivityGm_ScratchReset_Req(id); });
        });
    }

private:
    static std::string fieldName(int field) { return fmt::format("card.{}", field); }
    const Value& symbolAt(int field) const { return activity()["ScratchCard"][field - 1]; }

    void show() override {
        showHead(Words);
        list().fill(activity()["ScratchPrize"].items(),
                    [this](Row& row, const Value& prize) { showPrize(row, prize); });
        setNumber("lbTickets", tickets());
        showCard();
        showReset();
    }

    void showCard() {
        for (int field = 1; field <= kFields; ++field) {
            auto& card = part<Button>(fieldName(field));
            card.setPicture(cardPicture(symbolAt(field)));
            card.setEnabled(!symbolAt(field).truth());
            card.setGrey(false);
        }
    }

    void showReset() {
        const int price = activity()["ResetDiamond"].integer(), most = activity()["ResetMax"].integer();
        const auto& card = activity()["ScratchCard"].items();
        const bool isAnyCovered = std::ranges::any_of(card, std::not_fn(&Value::truth));
        setShown("spPrice", price != 0);
        setText("lbPrice", price == 0 ? getStringTable(Free) : std::to_string(price));
        setText("lbReset", isAnyCovered
                               ? formatText(ResetsLeft, most - activity()["ResetCount"].integer(), most)
                               : getStringTable(AllUncovered));
    }

    void showPrize(Row& row, const Value& prize) {
        const auto state = readAs<ClaimState>(prize["State"]);
        const Value& balls = prize["BallList"];
        auto awards = readAwards(prize["AwardList"]);
        if (awards.size() > 1) awards.resize(1);
        const int grade = BestPrize + prize["Prize"].integer();
        row.setText("lbGrade", getStringTable(grade >= BestPrize && grade < LeastPrize ? grade : LeastPrize));
        for (int place = 0; place < kBalls; ++place) {
            const std::string ball = fmt::format("ball.{}", place + 1);
            row.setShown(ball, place < static_cast<int>(balls.size()));
            row.setPicture(ball, cardPicture(balls[place]));
        }
        showAwards(row.part("awards"), awards, {.name = false, .glow = true});
        row.setShown("btnGet", state == ClaimState::Waiting);
        row.setShown("lbTaken", state == ClaimState::Taken);
        row.setShown("lbNotWon", state == ClaimState::NotReached);
        row.onTap("btnGet", [id = actId(), index = prize["Index"]] {
            g_WsMsgHandler->WS_ActivityGm_ScratchGetAward_Req(id, index);
        });
    }

    void scratch(int field) const {
        if (symbolAt(field).truth()) return;
        if (tickets() < 1) return g_Bubble.bubbleInfo(NoTicket);
        g_WsMsgHandler->WS_ActivityGm_ScratchCard_Req(actId(), field);
    }
};

const GmPages registered = {{"ScratchCard", gmPage<GmScratchPage>}};

}  // namespace
