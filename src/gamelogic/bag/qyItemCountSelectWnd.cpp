/*
 * Asks how many of a stack to sell, open or spend, and acts on the number that the counter shows.
 * Each opener fills a Use with title, stack, upper bound and action, and begin() lays the window
 * out from it. The confirm button then runs the action kept in use_ with the counter's present
 * value. Selling and opening check the count against the bag again at that moment, since the bag
 * can change while the window is open. The actions for coins and magnifiers hide the window
 * themselves.
 */
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/Counter.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/itemRequests.h"
#include "gamelogic/bag/itemTexts.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/activity/Messages.h"
#include "tables/campaign/qyTreaSureTable.h"

namespace {

enum Text {
    DollCoins = 10521,
    SellTitle = 10570,
    OpenTitle = 10571,
    DollTitle = 10572,
    UseTitle = 10573,
    Magnifiers = 10574,
    AskSell = 11080
};

constexpr int kMostAtOnce = 10000, kMostMagnifiers = 1000;

// Asks the bag by template id and doesn't rely on the stack that the window was opened with. It
// tells the player of a shortage itself, so callers just return on false.
bool holds(const qyItemRecord& item, int count) {
    const bool enough = count <= g_Self->kBagItemHandler->getItemCountByTemplateId(item.id);
    if (!enough) g_Bubble.bubbleInfo(texts::MoreThanOwned);
    return enough;
}

void sell(const qyItemRecord& item, int count) {
    if (!holds(item, count)) return;
    // The answer comes after this call has returned, so the lambda keeps its own copy of the entry
    // to sell.
    g_MessageBox.showYesNo(formatText(AskSell, count, item.name.text),
                           [sold = ItemEntry{{item.id, count}}] { sellStacks({sold}); });
}

void openSome(const qyItemRecord& item, int count) {
    if (!holds(item, count)) return;
    // A box without keys leaves the counter a range of 0 to 0, hence the test for less than 1.
    // Where keysHeldFor() gives no number, value_or(count) compares the count with itself and lets
    // it pass; with 3 keys held, 4 is turned down.
    if (count < 1 || count > keysHeldFor(item).value_or(count)) return tellLackOfKeys(item);
    openItems(item, count);
}

/// How many of a thing to spend in one go. After a sale or an opening the bag closes it.
class qyItemCountSelectWnd : public qyBaseWnd {
public:
    qyItemCountSelectWnd() : qyBaseWnd("bag/item_count") {}

    void refresh(ItemEntry stack, EBagItemOption option) {
        const qyItemRecord* item = g_ItemTable.getRecord(stack.TemplateId);
        if (!item) return hide();
        showItemName(part<Label>("lbItemName"), *item);
        const Award held{ECommonAwardType::Item, item->id, stack.Count};
        // Every option but E_SALE leads to opening. Both actions hold the record through
        // std::cref, so it must stay in place in the table for as long as use_ keeps the action.
        if (option == EBagItemOption::E_SALE)
            return begin(
                {SellTitle, held, stack.Count, std::bind_front(sell, std::cref(*item)), item->sellPrice});
        begin({OpenTitle, held, keysHeldFor(*item).value_or(stack.Count),
               std::bind_front(openSome, std::cref(*item))});
    }

    void refreshOther(int coins) {
        showPlainName(DollCoins);
        begin({DollTitle, {ECommonAwardType::DollsMoney, 0, coins}, coins, [this](int count) {
                   ask::WS_Dolls_PutCoin_Req(count);
                   hide();
               }});
    }

    void refreshMagnifier(int magnifiers, int /*chapterId*/, ELevelType) {
        showPlainName(Magnifiers);
        begin(
            {UseTitle, {ECommonAwardType::Item, kMagnifier, magnifiers}, kMostMagnifiers, [this](int count) {
                 searchTreasure(count);
                 hide();
             }});
    }

private:
    struct Use {
        int title = 0;
        Award held;
        int most = 0;
        std::function<void(int count)> spend;
        // Set for a sale alone; whether it is set decides if the prices are shown.
        std::optional<int> sellPrice{};
    };

    void build() override {
        counter().onChange([this] { refreshNum(); });
        onTap("btnSure", [this] { use_.spend(counter().value()); });
    }

    void begin(Use use) {
        use_ = std::move(use);
        // With nothing held there is nothing to choose, so the window closes before it is laid
        // out.
        if (use_.held.awardCount <= 0) return hide();
        setText("lbTitle", getStringTable(use_.title));
        part<qyItem>("icon").refreshAward(use_.held, {.name = false});
        setNumber("lbOwned", use_.held.awardCount);
        setShown("prices", use_.sellPrice.has_value());
        setNumber("lbUnitPrice", use_.sellPrice.value_or(0));

        // The smallest bound wins: 2500 magnifiers are cut to 1000 by kMostMagnifiers, while 40
        // stay 40.
        const int most = std::min({use_.most, use_.held.awardCount, kMostAtOnce});
        // The lower end is 1, except where most is 0: there the range becomes 0 to 0 instead of
        // running backwards from 1 to 0.
        counter().setRange(std::min(most, 1), most);
        counter().setValue(1);
        // Called outright, so that the total follows the new price whether or not setValue(1)
        // reports a change.
        refreshNum();
    }

    void showPlainName(int text) {
        setText("lbItemName", getStringTable(text));
        part<Label>("lbItemName").setColor(FONT_COLOR_WHITE);
    }

    void refreshNum() {
        // Multiplied as double, because an int could overflow: a price of 300000 times 10000
        // pieces is 3000000000.
        setNumber("lbTotalPrice", static_cast<double>(use_.sellPrice.value_or(0)) * counter().value());
    }

    Counter& counter() { return part<Counter>("count"); }

    Use use_;
};

const RegisterWnd<qyItemCountSelectWnd> registered(showItemCountSelcetWnd, showOtherCountSelcetWnd,
                                                   showMagnifierCountSelcetWnd);

}  // namespace
