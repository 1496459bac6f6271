/*
 * Shows the player's equipment or items as a grid of cards beside a detail panel. The main tab and
 * the sub-tab together decide what bagEntries returns; showCards stores that in entries_, which
 * the cards and the panel then read by index. Choosing a main tab goes back to the first sub-tab,
 * and a change in the bag rebuilds the cards within the current one. Titles, capacity and red dots
 * are renewed by refresh, which does not touch the cards.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/GameData.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/qyBagDetail.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/showLock.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/whereabouts.h"
#include "tables/bag/BagEnums.h"

namespace {

constexpr int kAll = 1, kSubTabs = 5;
constexpr int kCardsInRow = 5, kFewestRows = 4;

// Both main tabs share the same five sub-tab buttons, so each needs its own set of captions and
// its own capacity text.
struct TabTexts {
    int capacity;
    std::array<int, kSubTabs> subTabs;
};
constexpr TabTexts kEquipTexts{10488, {11067, 11068, 11069, 11070, 11377}};
constexpr TabTexts kItemTexts{10489, {11067, 11071, 11072, 11073, 11074}};

std::string subTabButton(int subTab) { return fmt::format("subTab{}", subTab); }

/// Everything that the player owns of equipment and items.
class qyBagWnd : public qyTabWnd {
public:
    qyBagWnd() : qyTabWnd("bag/bag") {}

    void refresh() {
        int subTab = 0;
        for (const int title : texts().subTabs)
            part<Button>(subTabButton(++subTab)).setTitle(getStringTable(title));
        setShown("btnDecompose", !showsItems());
        setShown("btnBatchSell", showsItems());
        showCapacity();
        showRedDots();
    }

private:
    void build() override {
        for (int subTab = 1; subTab <= kSubTabs; ++subTab)
            onTap(subTabButton(subTab), [this, subTab] { onSubBtn(subTab); });
        onTapWhenOpen(part<Control>("btnDecompose"), EFuncType::Smelt,
                      [this] { giveWayTo(showDecomposeList(EDecomposeTab::Equip)); });
        onTap("btnBatchSell", [] { showBagBatchWnd(); });
        using namespace qyGameEvent;
        // Items, equipment and fragments are listed together here, since a change to any of them
        // can alter the cards or the capacity.
        on({Event_Update_BagItem, Event_Update_BagEquip, Event_Update_FragEquip},
           [this] { onDataUpdateAck(); });
        redDot("tab2", [] { return g_Self->kRedPointHandler->hasRedPoint(ERedPointType::Bag); });
        initTab(2);
    }

    void onShown() override {
        // Each opening starts on the equipment. The window of expired items comes after that, so
        // that it opens over a bag already filled.
        selectTab(EBagTab::Equip);
        if (!g_Self->kBagItemHandler->getExpiredItems().empty()) showBagTimeLimitWnd();
    }

    void doSelectTab() override {
        // A tab may be set while the window is not on show, as when build calls initTab; the cards
        // are then left to onShown.
        if (!isShow()) return;
        onSubBtn(kAll);
        refresh();
    }

    void onDataUpdateAck() {
        // Stands before the check of isShow, so the count window can be closed even while the bag
        // itself is hidden.
        if (isAsWhenAsked(showItemCountSelcetWnd)) showItemCountSelcetWnd.hide();
        if (!isShow()) return;
        showCards();
        refresh();
    }

    bool showsItems() const { return currTab<EBagTab>() == EBagTab::Item; }
    const TabTexts& texts() const { return showsItems() ? kItemTexts : kEquipTexts; }

    void onSubBtn(int subTab) {
        currSubTab_ = subTab;
        for (int other = 1; other <= kSubTabs; ++other)
            part<Button>(subTabButton(other)).setSelected(other == subTab);
        showCards();
    }

    /// From the first one, which is chosen. The list of everything fills its rows up with empty slots.
    void showCards() {
        entries_ = bagEntries(currTab<EBagTab>(), currSubTab_);
        // The entries have just been replaced, so an old index could point to another entry or
        // past the end.
        selected_ = 0;
        const int count = static_cast<int>(entries_.size());
        // Rounds up to whole rows and shows at least four: 7 entries need 2 rows but get 4, thus
        // 20 slots, while 23 entries get 5 rows and 25 slots. Other sub-tabs show just as many
        // cards as there are entries.
        const int rows = std::max((count + kCardsInRow - 1) / kCardsInRow, kFewestRows);
        list().set(currSubTab_ == kAll ? rows * kCardsInRow : count,
                   [this](Row& card, int index) { showCard(card, static_cast<std::size_t>(index)); });
        list().scrollTo(0);
        // The panel gets null for an empty list, as front() must not be called on one.
        panelDetail_.refreshDetail(entries_.empty() ? nullptr : &entries_.front());
    }

    void showCard(Row& card, std::size_t index) {
        // Slots past the last entry are only filling. They return early, before entries_ is read,
        // with the icon hidden and no mark of choice.
        const bool isTaken = index < entries_.size();
        auto& icon = card.part<qyItem>("icon");
        icon.setVisible(isTaken);
        card.setShown("selected", isTaken && index == selected_);
        if (!isTaken) return;
        entries_[index].showOn(icon);
        icon.onTap([this, index] { select(index); });
    }

    void select(std::size_t index) {
        selected_ = index;
        panelDetail_.refreshDetail(&entries_.at(index));
        // Refilling redraws the mark on the old and the new card and, unlike showCards, keeps the
        // scroll position and the entries.
        list().refill();
    }

    void showCapacity() {
        constexpr double kFilling = 0.5, kNearlyFull = 0.8;
        const std::size_t held =
            showsItems() ? g_GameData.BagItemList.size() : g_GameData.BagEquipList.size();
        const int capacity = g_GameData.CapacityInfo.Bag;
        // Where bags never fill up, the server names no capacity.
        setShown("lbCapacity", capacity > 0);
        setShown("spriteWarn", false);
        if (capacity <= 0) return;
        // With a capacity of 100, 40 held is white without a warning, 50 is gold with the warning
        // sign, and 80 is red with the error sign. Both bounds belong to the higher step.
        const double ratio = static_cast<double>(held) / std::max(capacity, 1);
        setText("lbCapacity", fmt::format("{}{}/{}", getStringTable(texts().capacity), held, capacity));
        part<Label>("lbCapacity")
            .setColor(ratio >= kNearlyFull ? FONT_COLOR_RED
                      : ratio >= kFilling  ? FONT_COLOR_GOLD
                                           : FONT_COLOR_WHITE);
        setShown("spriteWarn", ratio >= kFilling);
        setPicture("spriteWarn", ratio >= kNearlyFull ? "image/bag/bag_error.png" : "image/bag/bag_warn.png");
    }

    void showRedDots() {
        const qyBagItemHandler& items = *g_Self->kBagItemHandler;
        // The buttons serve both main tabs, so the test for items also takes the dots off again
        // when the equipment is shown.
        RedDot::on(part("subTab2")).setWanted(showsItems() && items.hasBox());
        RedDot::on(part("subTab3")).setWanted(showsItems() && items.hasGiftCard());
    }

    // Made from this window after its base class is built, which it needs because it looks up the
    // "detail" part at once.
    qyBagDetail panelDetail_{*this};
    std::vector<BagEntry> entries_;
    std::size_t selected_ = 0;
    int currSubTab_ = kAll;
};

const RegisterWnd<qyBagWnd> registered(showBagWnd);

}  // namespace
