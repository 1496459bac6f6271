/*
 * Shows what a box may hold and, if it lies in a slot, lets the player open it. refresh gets
 * either a box id or a whole slot, and slot_ remembers which: it stays empty for a mere preview,
 * which keeps the open button away. The terms are worked out again every second, while the price
 * charged is taken from the standing record when the request is made.
 */
#include "base/data/entryWith.h"
#include "gamecore/player/welfare/standingActivity.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/welfare/Openers.h"
#include "gamelogic/welfare/onlineBoxes.h"
#include "protocol/welfare/Messages.h"
#include "tables/welfare/WelfareSettings.h"

namespace {

enum Text { Claim = 11710, AskToPay = 11740 };

/// What may be in a box. One that lies in a slot can be opened here.
class qyOnlinePreviewWnd : public qyBaseWnd {
public:
    qyOnlinePreviewWnd() : qyBaseWnd("welfare/online_preview") {}

    void refresh(Value slotOrBoxId, bool isPreviewOnly) {
        // The flag tells how to read the first argument: as a plain box id if set, otherwise as a
        // slot.
        slot_ = isPreviewOnly ? OnlineBoxes::Slot{} : readAs<OnlineBoxes::Slot>(slotOrBoxId);
        showBox(isPreviewOnly ? slotOrBoxId.integer() : slot_.BoxId);
        showTerms();
    }

private:
    void build() override {
        onTap("btnOpen", [this] { ask::WS_ActivityAct_OnlineBoxAward_Req(slot_.Index); });
    }
    void onSecond() override { showTerms(); }

    void showBox(int boxId) {
        const auto box = getOnlineRandBoxByIndex(boxId);
        setShown("spBox", !box.icon.empty());
        // A box without an icon has its picture hidden and not set.
        if (!box.icon.empty()) setPicture("spBox", box.icon);
        std::vector<Award> awards;
        for (const Value& item : box.randItems) awards.push_back(readAward(item));
        showAwards(part("awards"), awards);
    }

    /// Its wait may begin, and end, while the player looks at it.
    void showTerms() {
        // Opening is offered only once the wait has begun, when less is left than the box's full
        // time. Of 3600 seconds, 3600 left hides it and 3599 shows it with a price; at 0 the price
        // gives way to the claim text.
        setShown("open", !slot_.isEmpty() && getCdByBoxid(slot_.BoxId) > secondsLeft(slot_));
        const bool isReady = secondsLeft(slot_) <= 0;
        setShown("spDiamond", !isReady);
        setText("lbPrice", isReady ? getStringTable(Claim) : std::to_string(priceToOpen(slot_)));
    }

    /// Empty while it shows a kind of box.
    OnlineBoxes::Slot slot_;
};

const RegisterWnd<qyOnlinePreviewWnd> registered(showOnlinePreviewWnd);

// Finds the slot by the request's Index rather than through the window. A slot that is no longer
// there costs 0.
int priceOf(const Value& request) {
    const auto boxes = standing<OnlineBoxes>("OnlineBox").value_or(OnlineBoxes());
    const auto* slot = entryWith(boxes.SlotList, &OnlineBoxes::Slot::Index, request["Index"].integer());
    return slot ? priceToOpen(*slot) : 0;
}
// Empty when the box costs nothing to open, as after its wait.
std::string askToPay(const Value& request) {
    const int price = priceOf(request);
    return price > 0 ? formatText(AskToPay, price) : "";
}
const AskFirst terms = {
    {MSG_ID::WS_ActivityAct_OnlineBoxAward_Req,
     {.price = [](const Value& request) { return inDiamonds(priceOf(request)); }, .offer = askToPay}}};

}  // namespace
