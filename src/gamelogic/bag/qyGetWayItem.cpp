/*
 * Fills a window's list with the places where an award can be had and takes the player there on a
 * tap. showWays prepares the ways and packs what the rows share into a Journey, and showWay draws
 * one row. A campaign level goes through toLevel; other places are looked up in kSources and go
 * through toSource. Both hide the list's window, open the destination and end in returnFrom, which
 * puts the window that asked behind the destination.
 */
#include "gamelogic/bag/qyGetWayItem.h"

#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/bag/qyEquipFragHandler.h"
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/expedition/Openers.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/shop/Openers.h"
#include "gamelogic/tavern/Openers.h"
#include "gamelogic/tower/Openers.h"
#include "gamelogic/trial/Openers.h"
#include "gamelogic/vip/Openers.h"
#include "gamelogic/welfare/Openers.h"
#include "gamelogic/world/Openers.h"
#include "tables/bag/qyItemTable.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/campaign/qyForceTable.h"
#include "tables/shop/ShopEnums.h"
#include "tables/welfare/WelfareEnums.h"

namespace {

using enum EItemGetWayType;
using Way = qyGetWayHandler::Way;

/// A place other than the campaign.
struct Source {
    EItemGetWayType way;
    int title;
    // Empty for a place that toSource enters without asking about a lock.
    std::optional<EFuncType> lock{};
    /// Null where a tap leads nowhere.
    void (*enter)() = nullptr;
    /// The window behind which the asking one waits.
    const WndEntry* screen = nullptr;
};

// A template, so that each tab yields a plain function: `enter` is a function pointer and can't
// hold a captured tab.
template <EShopTab tab>
void shop() {
    showShopWnd(tab);
}
void showWishes() { showActivityWnd(EActivityType::Desire); }
// toSource hides only the window with the list, so the two god windows are hidden here.
void world() {
    showWorld();
    showGodWnd.hide();
    showGodLevelUpWnd.hide();
}

// clang-format off
const Source kSources[] = {
    {GetWay_ShopNormal,     10641, EFuncType::Shop,     shop<EShopTab::Normal>,    &showShopWnd},
    {GetWay_ShopShenMi,     11546, EFuncType::Shop,     shop<EShopTab::Mystery>,   &showShopWnd},
    {GetWay_ShopHonor,      11547, EFuncType::Shop,     shop<EShopTab::Arena>,     &showShopWnd},
    {GetWay_ShopEquipSoul,  11548, EFuncType::Shop,     shop<EShopTab::EquipSoul>, &showShopWnd},
    {GetWay_ShopLegion,     11549, EFuncType::Shop,     shop<EShopTab::Legion>,    &showShopWnd},
    {GetWay_ShopExploit,    11550, EFuncType::Shop,     shop<EShopTab::Exploit>,   &showShopWnd},
    {GetWay_ShopWorld,      10644, EFuncType::World},
    {GetWay_WishTurn,       10645, EFuncType::Activity, showWishes,                &showActivityWnd},
    {GetWay_Pub,            10646, {},                  [] { showBarWnd(); },      &showBarWnd},
    {GetWay_Yuanzheng,      10647, EFuncType::Bgz,      openYuanzheng,             &showYuanZhengWnd},
    {GetWay_YuanzhengJiFen, 10648, EFuncType::Bgz,      openYuanzheng,             &showYuanZhengWnd},
    {GetWay_Trial,          10649, EFuncType::Trial,    openHeroTrial,             &showHeroTrialWnd},
    {GetWay_Pata,           10650, EFuncType::Pata,     openPata,                  &showPataWnd},
    {GetWay_PataJiFen,      10651, EFuncType::Pata,     openPata,                  &showPataWnd},
    {GetWay_PataDiaoluo,    10652, EFuncType::Pata,     openPata,                  &showPataWnd},
    {GetWay_WorldTask,      10653, EFuncType::World,    world,                     &showWorld},
    {GetWay_WorldNode,      10654, EFuncType::World,    world,                     &showWorld},
    {GetWay_VipGift,        10655, {},                  [] { showVipTequan(); },   &showVipTequan},
    {GetWay_Legionwar,      11534},
    {GetWay_ArtifactWheel,  11621, {},                  [] { showArtifactWheelWnd(); }},
};
// clang-format on
const Source kNowhereYet{{}, 10656};

// A way type without a row gets kNowhereYet, so callers need no null check. Both are constants of
// the whole program, which lets a row's tap handler keep the reference.
const Source& sourceOf(const Way& way) {
    const auto* found = std::ranges::find(kSources, way.wayType, &Source::way);
    return found == std::end(kSources) ? kNowhereYet : *found;
}

/// What the rows of one opening share.
struct Journey {
    // Not owned. The rows that use it sit in this window's own list.
    qyBaseWnd* wnd;
    // Weak, as the asking window may be gone by the time a row is tapped.
    std::weak_ptr<Node> from;
    Award need;

    // Must run after the destination was opened, since it asks whether that window is shown. It
    // does nothing if the asking window is gone, the destination names no window or didn't appear,
    // or both are the same window, which would otherwise be put behind itself.
    void returnFrom(const WndEntry* screen) const {
        const auto asking = std::static_pointer_cast<qyBaseWnd>(from.lock());
        if (asking && screen && screen->isShown() && screen->wnd() != asking.get())
            screen->wnd()->setPrevWnd(asking.get());
    }

    /// What a sweep of that level is to bring. Of some equipment whole pieces fall, of others fragments, of
    /// which so many make one.
    Award wantedFrom(const Way& way) const {
        // A need of fragments also leaves here unchanged, because its type isn't Item.
        if (need.awardType != ECommonAwardType::Item ||
            g_ItemTable.getOrEmpty(need.awardId).type != EItemType::Equip)
            return need;
        // The count becomes what one whole piece takes, whatever count the caller needed.
        if (way.itemType == ECommonAwardType::EquipFrag)
            return {way.itemType, need.awardId, qyEquipFragHandler::getEquipComposeNeeds(need.awardId).frags};
        Award piece = need;
        // Turns the missing number into a total that includes what is owned: 2 needed with 3 owned
        // give 5.
        piece.awardCount += static_cast<int>(g_Self->kWealthHandler->getOwnedCount(piece));
        return piece;
    }

    void toLevel(const Way& way) const {
        constexpr int kNotReached = 10182;
        // Returns before the window is hidden, so the player can pick another way.
        if (!way.passedValue) return g_Bubble.bubbleInfo(kNotReached);
        const auto difficulty = static_cast<ELevelType>(way.levelType);
        wnd->hide();
        showWarForce(difficulty, way.forceId, EForceEnterWay::FragWay);
        // For Nightmare only the map of the force is opened, without the dialog of the level.
        if (difficulty != ELevelType::Nightmare) {
            // An id of 0 means that nothing particular is sought; the dialog then gets an empty
            // target.
            const Value target =
                need.awardId == 0 ? Value() : Value::record({{"item", wantedFrom(way).written()}});
            showLevelDialog(difficulty, way.forceId, way.levelId, target);
        }
        returnFrom(&showWarForce);
    }

    void toSource(const Source& source) const {
        wnd->hide();
        // The window is already hidden here, so a locked place leaves just its tip.
        if (source.lock && qyFunHelper::isLockAndTip(*source.lock)) return;
        // Needs no null check, as showWay hides the button of a row whose source has no `enter`.
        source.enter();
        returnFrom(source.screen);
    }
};

void showLevel(Row& row, const Way& way) {
    static const std::map<ELevelType, std::pair<int, Color>> tags = {
        {ELevelType::Normal, {10640, FONT_COLOR_GREEN}},
        {ELevelType::Elite, {10638, FONT_COLOR_PURPLE}},
        {ELevelType::Nightmare, {10639, FONT_COLOR_RED}}};
    // at() throws for a difficulty that has no tag, so a new one must be added to the map first.
    const auto& [tag, colour] = tags.at(static_cast<ELevelType>(way.levelType));
    row.setText("lbWay", g_ForceTable.getRecordName(way.forceId));
    row.setText("lbLevel", g_ForceSetTable.getRecordName(way.levelId));
    row.setText("lbDifficulty", getStringTable(tag));
    row.part<Label>("lbDifficulty").setColor(colour);
}

void showWay(Row& row, const Way& way, const Journey& journey) {
    const bool isLevel = way.wayType == GetWay_ForceAward;
    const Source& source = sourceOf(way);
    if (isLevel)
        showLevel(row, way);
    else
        row.setText("lbWay", getStringTable(source.title));
    for (const auto* label : {"lbLevel", "lbDifficulty"}) row.setShown(label, isLevel);

    // The lock is dereferenced unchecked, which relies on the ShopWorld row of kSources having
    // one. That row has no button, so grey is its only sign of a lock; other places tell it when
    // tapped.
    const bool isLockedShop = way.wayType == GetWay_ShopWorld && qyFunHelper::isLockNoTip(*source.lock);
    row.root().setGrey(!way.passedValue || isLockedShop);
    row.setShown("btnGo", isLevel || source.enter);
    // The way and the journey are captured by value because the handler outlives this call; the
    // source may be a reference, being a constant.
    row.onTap("btnGo", [=, &source] {
        if (g_Guide.isGuiding()) return;
        isLevel ? journey.toLevel(way) : journey.toSource(source);
    });
}

}  // namespace

void showWays(qyBaseWnd& wnd, std::vector<Way> ways, qyBaseWnd* from, const Award& need) {
    // Who needs fragments of a piece has no use for a whole one.
    if (need.awardType == ECommonAwardType::EquipFrag)
        std::erase_if(ways, [](const Way& way) { return way.itemType == ECommonAwardType::Item; });
    // Comes after the filter, so that a list emptied by it also gets the one placeholder row.
    if (ways.empty()) ways.push_back({{}, true});
    // Without `from` the weak pointer stays empty, and returnFrom then changes nothing.
    const Journey journey{&wnd, from ? from->weak() : std::weak_ptr<Node>(), need};
    wnd.list().fill(ways, [journey](Row& row, const Way& way) { showWay(row, way, journey); });
}
