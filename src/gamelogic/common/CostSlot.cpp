/*
 * Shows costs against what the player owns and leads to more of what lacks. A slot keeps its cost,
 * draws icon and amounts once, and then redraws only the amounts when an event tells of changed
 * possessions. The free functions work on lists of costs: the first one that can't be paid decides
 * what is said and which window opens. Whether something can be paid is asked of the wealth
 * handler throughout, so colours and refusals agree.
 */
#include "gamelogic/common/CostSlot.h"

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "engine/layout/Controls.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamebase/window/childrenOf.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/MoneyKind.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/smallIcon.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/vip/Openers.h"

namespace {

constexpr int kAskToBuyDiamonds = 10082, kNotEnough = 10120;
/// Below an icon; wider ones would run into those of the next.
constexpr float kWidestAmounts = 116;

// Whatever is neither item nor hero counts, also a type that `findMoneyKind` doesn't know; callers
// must expect null from there.
bool isCurrency(const Award& award) { return !award.isItem() && !award.isHero(); }

// The order of the costs decides which lack is reported. The end means that all can be paid, as
// with an empty list. Any other list needs `g_Self`.
std::vector<Award>::const_iterator firstLacking(const std::vector<Award>& costs) {
    return std::ranges::find_if(costs,
                                [](const Award& cost) { return !g_Self->kWealthHandler->canPay(cost); });
}

bool openSource(const Award& need, qyBaseWnd* asking) {
    if (need.isHero()) {
        showHeroGetWay(need.awardId, need);
    } else if (need.isItem()) {
        openGetWay(need.awardId, asking, need);
    } else {
        const MoneyKind* money = findMoneyKind(need.awardType);
        // Some currencies have no place to get more; the caller must hear that nothing opened.
        if (!money || !money->offer) return false;
        money->offer();
    }
    return true;
}

template <CostSlot::Shape shape>
engine::layout::Made makeSlot(const engine::layout::Attributes& attributes, Size size) {
    auto slot = make<CostSlot>(shape, size.width);
    // A sample in the layout is read as a one-element list, hence the brackets; without one the
    // slot stays unfilled until `show` is called.
    if (const std::string sample = sampleOf(attributes); !sample.empty()) {
        Award cost;
        readCell("[" + sample + "]", cost);
        slot->show(cost);
    }
    return {slot};
}

// These objects register the tags while the program starts, before any layout can use them.
const engine::layout::AddControl kSlot("cost", makeSlot<CostSlot::Shape::Slot>);
const engine::layout::AddControl kPrice("price", makeSlot<CostSlot::Shape::Price>);

}  // namespace

CostSlot::CostSlot(Shape shape, float width)
    : Widget("common/cost", shape == Shape::Slot ? "slot" : "price", width) {
    setCascadesOpacity(true, true);
}

void CostSlot::show(const Award& cost, CostShows shows) {
    cost_ = cost;
    shows_ = shows;
    showIcon();
    showAmounts();
    // Without an event manager the slot is drawn but doesn't follow changes.
    if (!g_GameEventMgr) return;
    using namespace qyGameEvent;
    // The icon depends on the cost alone, so the events redraw just the amounts.
    for (const auto event :
         {Event_Update_Wealth, Event_Update_BagItem, Event_Update_FragHero, Event_Update_FragEquip})
        g_GameEventMgr->registerEvent(weak(), [this] { showAmounts(); }, event);
}

// Without a player each cost counts as met and shows green.
bool CostSlot::isMet() const { return !g_Self || g_Self->kWealthHandler->canPay(cost_); }

void CostSlot::showIcon() {
    const bool isEmpty = cost_ == Award{};
    // The price shape has no "icon", so it gets the small picture and neither name nor tap.
    if (!hasPart("icon")) return showSmallIcon(part<Sprite>("spIcon"), cost_);
    auto& icon = part<qyItem>("icon");
    // Clears the handler of the cost shown before; otherwise a reused slot would lead to the wrong
    // thing.
    icon.onTap({});
    setText("lbCostName", shows_.name && !isEmpty ? cost_.name() : "");
    if (isEmpty) return icon.refreshOther("", "", qyColor::getEquipFrameTex(1));
    icon.refreshAward(cost_, {.name = false, .count = false});
    const MoneyKind* money = findMoneyKind(cost_.awardType);
    // A currency leads somewhere only if its kind has an offer; items and heroes do whenever
    // `leads` is set.
    if (shows_.leads && (!isCurrency(cost_) || (money && money->offer)))
        icon.onTap([cost = cost_] { offerMore(cost); });
}

void CostSlot::showAmounts() {
    setShown("amounts", cost_ != Award{});
    // Owning 3 of 5 items reads "3" in red and "/5". A price of 5 in a currency reads just "5",
    // and its colour alone tells whether it can be paid, unless `owned` is set.
    const bool showsOwned = shows_.owned || !isCurrency(cost_);
    const double owned = g_Self ? g_Self->kWealthHandler->getOwnedCount(cost_) : 0;
    setText("lbHave", amountText(showsOwned ? owned : cost_.awardCount));
    part("lbHave").setColor(isMet() ? FONT_COLOR_GREEN : FONT_COLOR_RED);
    setText("lbNeed", showsOwned ? "/" + amountText(cost_.awardCount) : "");
    Node& amounts = part("amounts");
    arrange(amounts);
    if (!hasPart("icon")) return;
    // Shrinks but doesn't enlarge: a width of 145 gives 116 / 145 = 0.8, one of 100 stays at 1.
    // The lower bound of 1 prevents a division by zero when the row is empty.
    amounts.setScale(std::min(kWidestAmounts / std::max(amounts.contentSize().width, 1.0F), 1.0F));
    if (cost_.awardType == ECommonAwardType::Item) part<qyItem>("icon").setItemCanCompose(cost_.awardId);
}

// Costs beyond the number of slots don't show, so the layout must have enough of them.
void showCosts(Node& row, const std::vector<Award>& costs, CostShows shows) {
    std::size_t next = 0;
    for (CostSlot* slot : childrenOf<CostSlot>(row)) {
        slot->setVisible(next < costs.size());
        if (next < costs.size()) slot->show(costs[next++], shows);
    }
    arrange(row);
}

bool offerMore(const Award& need, qyBaseWnd* asking) {
    if (!g_Self) return false;
    // A copy, because opening a window changes the list that it is compared with afterwards.
    const std::vector<qyBaseWnd*> before = visibleWindows();
    if (!openSource(need, asking)) return false;
    const std::vector<qyBaseWnd*>& now = visibleWindows();
    // Only a window that has just come up is tied to the asking one; one that was already visible
    // keeps its own predecessor.
    if (asking && !now.empty() && !std::ranges::count(before, now.back())) now.back()->setPrevWnd(asking);
    return true;
}

std::string lackOf(const std::vector<Award>& costs) {
    const auto lacking = firstLacking(costs);
    if (lacking == costs.end()) return "";
    const MoneyKind* money = isCurrency(*lacking) ? findMoneyKind(lacking->awardType) : nullptr;
    // A currency's own text goes before the general one that is built from the name.
    if (money && money->lack) return getStringTable(money->lack);
    const std::string name = lacking->name();
    return formatText(kNotEnough, lacking->isFragment() ? formatText(texts::FragmentsOf, name) : name);
}

// False also means that a way to more was offered. Nothing resumes the purchase afterwards, so the
// caller must stop and the player has to start again.
bool canPayOrOffer(const std::vector<Award>& costs, qyBaseWnd* asking) {
    const auto lacking = firstLacking(costs);
    if (lacking == costs.end()) return true;
    // The window of an item names what is missing.
    if (isCurrency(*lacking)) g_Bubble.bubbleInfo(lackOf({*lacking}));
    if (lacking->awardType == ECommonAwardType::Diamond)
        g_MessageBox.showYesNo(getStringTable(kAskToBuyDiamonds), [] { showVipBuyWnd(); });
    else
        offerMore(*lacking, asking);
    return false;
}
