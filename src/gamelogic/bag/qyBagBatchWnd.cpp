/*
 * Lists the sellable stacks of the bag by quality, lets the player tick some and sells them after
 * a yes/no question. Choosing a tab clears the ticks and fills the list; a tap on a card goes
 * through toggle, which changes ticked_, sums its gold anew and refills the list so that the cards
 * redraw their ticks. The confirm button works on ticked_ alone, so what is sold always comes from
 * the tab on show.
 */
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/GameData.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/itemRequests.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/bag/qyItemTable.h"

namespace {

enum Text { WorthTooMuch = 10115, AskSell = 11061, AskSellPrecious = 11062 };

constexpr int kTabs = 7;

const qyItemRecord& recordOf(const ItemEntry& stack) { return g_ItemTable.getOrEmpty(stack.TemplateId); }

/// The first tab lists all, the others one quality each, from black down.
std::vector<ItemEntry> sellableStacks(int tab) {
    // Tab 2 gives Black, tab 3 the quality one below it, and so on to tab 7, five below. This
    // relies on the enum's values being consecutive. For tab 1 the result is meaningless, and the
    // filter does not look at it.
    const auto quality = static_cast<EItemQuality>(static_cast<int>(EItemQuality::Black) - (tab - 2));
    std::vector<ItemEntry> stacks;
    for (const ItemEntry& stack : g_GameData.BagItemList) {
        const qyItemRecord* item = g_ItemTable.getRecord(stack.TemplateId);
        // An item passes when canSell is 0, and stacks whose template the table does not know are
        // left out.
        if (item && item->canSell == 0 && (tab == 1 || item->quality == quality)) stacks.push_back(stack);
    }
    // Negating the type puts higher types first, while subtype, quality and id rise within a type.
    std::ranges::sort(stacks, {}, [](const ItemEntry& stack) {
        const qyItemRecord& item = recordOf(stack);
        return std::tuple(-static_cast<int>(item.type), item.subType, item.quality, item.id);
    });
    return stacks;
}

/// Sells several whole stacks at once.
class qyBagBatchWnd : public qyTabWnd {
public:
    // The window of expired items uses the same layout, so a control renamed or removed there
    // affects both.
    qyBagBatchWnd() : qyTabWnd("bag/sale_list") {}

    void refresh() { selectTab(1); }

private:
    void build() override {
        setShown("lbTip", false);
        part<Button>("btnSure").setTitle(getStringTable(texts::Sell));
        onTapUnless(
            part<Button>("btnSure"), [this] { return tellIf(ticked_.empty(), texts::ChooseItemsFirst); },
            [this] { onConfirm(); });
        initTab(kTabs);
    }

    void doSelectTab() override {
        ticked_.clear();
        list().fill(sellableStacks(currTab()),
                    [this](Row& card, const ItemEntry& stack) { showCard(card, stack); });
        list().scrollTo(0);
        setNumber("lbMoney", 0);
    }

    void showCard(Row& card, const ItemEntry& stack) {
        auto& icon = card.part<qyItem>("icon");
        icon.refreshAward({ECommonAwardType::Item, stack.TemplateId, stack.Count});
        icon.onTap([this, stack] { toggle(stack); });
        for (const auto* shown : {"tick", "btnTouch"}) card.setShown(shown, true);
        card.part<TickBox>("tick").setTicked(
            std::ranges::count(ticked_, stack.TemplateId, &ItemEntry::TemplateId) > 0);
        // The tick box only shows the state; taps belong to btnTouch and the icon, which both call
        // toggle.
        card.part("tick").setTouchable(false);
        card.onTap("btnTouch", [this, stack] { toggle(stack); });
    }

    void toggle(ItemEntry stack) {
        // erase_if returns how many it removed, so 0 means that the stack was not ticked and is to
        // be ticked now. The sum and the cards are refreshed in both cases, even after a refused
        // tick.
        if (std::erase_if(ticked_, [&](const ItemEntry& other) { return other.id() == stack.id(); }) == 0)
            tick(stack);
        setNumber("lbMoney", sellValueOf(ticked_));
        list().refill();
    }

    void tick(const ItemEntry& stack) {
        // The check comes before the stack is added: 99,999,000 ticked and 2,000 more is refused,
        // but a sum of exactly 100,000,000 passes.
        if (sellValueOf(ticked_) + sellValueOf({stack}) > kMostGoldASale)
            return g_Bubble.bubbleInfo(WorthTooMuch);
        ticked_.push_back(stack);
    }

    void onConfirm() {
        const bool hasPrecious = std::ranges::any_of(
            ticked_, [](const ItemEntry& stack) { return recordOf(stack).quality >= EItemQuality::Golden; });
        // The answer works on a copy of the ticks made when the question is asked, so later
        // changes to ticked_ do not alter what is sold.
        g_MessageBox.showYesNo(getStringTable(hasPrecious ? AskSellPrecious : AskSell), [stacks = ticked_] {
            sellStacks(stacks);
            showBagBatchWnd.hide();
        });
    }

    std::vector<ItemEntry> ticked_;
};

const RegisterWnd<qyBagBatchWnd> registered(showBagBatchWnd);

}  // namespace
