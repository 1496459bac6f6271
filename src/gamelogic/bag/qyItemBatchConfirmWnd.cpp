/*
 * Shows what an activity's offer gives and what it costs, and binds the request for it to the
 * exchange button. The awards, the trade text and the request all come from the same entry and
 * count, so they agree with each other.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/window/childrenOf.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/itemRequests.h"
#include "gamelogic/bag/itemTexts.h"
#include "gamelogic/bag/tradeText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

// One award gets its own description, several share a general text, and none gives an empty one.
std::string describe(const std::vector<Award>& awards) {
    constexpr int kSeveralThings = 10492;
    if (awards.size() != 1) return awards.empty() ? "" : getStringTable(kSeveralThings);
    return descriptionOf(awards.front());
}

/// Asks whether to take an activity's offer that can be had once. The answer closes it.
class qyItemBatchConfirmWnd : public qyBaseWnd {
public:
    qyItemBatchConfirmWnd() : qyBaseWnd("bag/item_batch_confirm") {}

    void refresh(EBatchType mode, Value entry, const Value& actId, int count) {
        // An empty entry leaves the texts and the button's handler as they were.
        if (entry.isNothing()) return;
        // A mutual exchange keeps its awards under another key than the other modes.
        const auto awards =
            readAwards(entry[mode == EBatchType::E_MutualExchange ? "ExchangeList" : "AwardList"]);
        showAwards(part("awards"), awards);
        setText("lbName", awards.size() == 1 ? awards.front().name() : "");
        setText("lbDesc", describe(awards));
        const Deal trade = tradeOf(mode, entry, count, {});
        setText("lbTrade", tradeText(trade));
        // Built now but sent only on the tap, with the mode, index and count of this refresh.
        onTap("btnExchange", onTheseTerms(takeOffer(mode, actId, entry["Index"], count), trade));
    }

    // The icons already exist as children of "awards" when the window is built, so touch tips are
    // switched on once here.
    void build() override {
        for (qyItem* icon : childrenOf<qyItem>(part("awards"))) icon->setSupportTouchTip(true);
    }
};

const RegisterWnd<qyItemBatchConfirmWnd> registered(showItemBatchConfirmWnd);

}  // namespace
