/*
 * Frames the pages of the decompose centre in one tabbed window. A constant table holds what
 * differs from tab to tab, such as the factory, title, rule text, extra currency and level gate.
 * build registers the pages from it, bopen refuses a gated tab, and doSelectTab dresses the frame
 * for the tab that is now open. What a reset would bring back passes through refreshResetItems to
 * the reset page.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/recycle/pages.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/shop/Openers.h"
#include "protocol/bag/recycle/RecycleRules.h"
#include "tables/bag/BagEnums.h"
#include "tables/city/Buildings.h"
#include "tables/common/Award.h"
#include "tables/shop/ShopEnums.h"

namespace {

// Rows stand in the order of the tab numbers, since a row is found by its position alone.
struct Tab {
    std::unique_ptr<Page> (*create)(qyBaseWnd&);
    int title;
    std::string_view rule;
    /// Beside diamonds and gold.
    std::string_view money;
    bool leadsToShop;
    /// What a player below the level of inheritance is told; 0 for a tab that is open to all.
    int tooLow;
};

// clang-format off
constexpr Tab kTabs[] = {
    {createHeroDecomposeWnd,  11440, "HeroDecompose",  "Soul",      true,  0},
    {createEquipDecomposeWnd, 11441, "EquipDecompose", "EquipSoul", true,  0},
    {createGemsDecomposeWnd,  11442, "GemsDecompose",  "",          true,  0},
    {createHeroResetWnd,      11443, "HeroReset",      "Reset",     false, 0},
    {createHeroChuangongWnd,  11444, "",               "",          false, 10166},
    {createEquipChuangongWnd, 11576, "EquipChuan",     "",          false, 11574},
};
// clang-format on
constexpr int kTabCount = static_cast<int>(EDecomposeTab::E_MAX);
// A tab without a row, or a row without a tab, stops the build here instead of shifting or
// overrunning the lookup in tabAt.
static_assert(std::size(kTabs) == kTabCount);

// Tabs count from 1 and rows from 0, so tab 4 reads kTabs[3], the hero reset. Tab 0 would read
// before the table.
const Tab& tabAt(int tab) { return kTabs[tab - 1]; }

/// The smithy, where things are taken apart, composed, reset and passed on.
class qyDecomposeListWnd : public qyTabWnd {
public:
    qyDecomposeListWnd() : qyTabWnd("bag/recycle/centre") {}

    // A value below 1 opens the first tab, because tabAt has no row for it.
    void refresh(EDecomposeTab tab) { selectTab(std::max(static_cast<int>(tab), 1)); }

    void refreshResetItems(const std::vector<Award>& returns) {
        if (Page* reset = page(EDecomposeTab::Reset)) showReturns(*reset, returns);
    }

private:
    void build() override {
        for (int tab = 1; tab <= kTabCount; ++tab)
            addPage(tab, [this, tab] { return tabAt(tab).create(*this); });
        onTap("btnRule", [this] { showRuleWnd(std::string(tabAt(currTab()).rule)); });
        onTap("btnShop", [this] { onShop(); });
        onTap("btnEquipSet", [] { showEquipDecomposeSet(); });
        onTap("btnGemSet", [] { showGemsDecomposeSet(); });
        initTab(kTabCount);
    }

    bool bopen(int tab) override {
        // A tab whose tooLow is 0 opens at once. If inheritance began at level 40, a player of 39
        // would get the bubble and a player of 40 would pass.
        if (tabAt(tab).tooLow == 0 || g_Self->getLevel() >= inheritanceLevel()) return true;
        g_Bubble.bubbleInfo(tabAt(tab).tooLow, inheritanceLevel());
        return false;
    }

    void doSelectTab() override {
        const Tab& tab = tabAt(currTab());
        setDecomposeTabMoney(tab);
        setText("lbTitle", getStringTable(tab.title));
        setShown("btnRule", !tab.rule.empty());
        setShown("btnShop", tab.leadsToShop);
        setShown("btnEquipSet", currTab<EDecomposeTab>() == EDecomposeTab::Equip);
        setShown("btnGemSet", currTab<EDecomposeTab>() == EDecomposeTab::Gems);
    }

    void setDecomposeTabMoney(const Tab& tab) {
        std::vector<std::string> kinds = {"Diamond", "Gold"};
        // Gems and the two inheritance tabs name no third currency, and an empty name must not
        // join the list.
        if (!tab.money.empty()) kinds.emplace_back(tab.money);
        setMoney(kinds);
    }

    void onShop() {
        if (qyFunHelper::isBuildingLockAndTip(EBuildingType::Shop)) return;
        giveWayTo(showShopWnd(EShopTab::Mystery));
    }
};

const RegisterWnd<qyDecomposeListWnd> registered(showDecomposeList, showResetReturns);

}  // namespace
