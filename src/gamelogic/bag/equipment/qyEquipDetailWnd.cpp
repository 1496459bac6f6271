/*
 * Shows one piece of equipment next to a set of tabs, where each tab is one way of growing it. The
 * window keeps a copy of the piece in shown_ and hands it to the pages by reference, so shown_ has
 * to be up to date before a page is drawn. Bag and hero events look the piece up again by id, then
 * redraw the detail panel, the pager and the marks, and last of all select the tab again. Every
 * choice of a tab made here after a redraw passes through bopen, which weighs the function lock
 * and the piece itself, and Upgrade is the fallback.
 */
#include "base/util/qyGameCore.h"
#include "gamebase/widget/Pager.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/EquipPage.h"
#include "gamelogic/bag/equipment/ForgeGate.h"
#include "gamelogic/bag/equipment/qyEquipDetail_Detail.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/common/showLock.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/bag/qyItemTable.h"

namespace {

using enum EEquipForgeTab;

/// One with a gate is marked as new until its first visit.
struct ForgeTab {
    // Doubles as the place in kTabs: forgeTab reads entry number - 1, so the entries have to stay
    // in the order of the enum, counted from 1 without gaps. The button, the mark and the saved
    // key are named by the same number.
    EEquipForgeTab tab;
    std::unique_ptr<Page> (*createPage)(qyBaseWnd&, const ShownEquip&);
    // Null for a tab whose button gets no growth dot; visibleNotify tests it before the call.
    bool (qyBagEquipHandler::*canGrow)(const EquipEntry&) const;
    // Worked out from tab, so it has to be declared after it.
    std::optional<ForgeGate> gate = forgeGate(tab);

    int number() const { return static_cast<int>(tab); }
    std::string button() const { return fmt::format("tab{}", number()); }
    std::string newMark() const { return button() + ".new"; }
    std::string visitedKey() const { return ofRole(fmt::format("EquipGuide_{}", number())); }
    // Compose goes by the item table alone: without a next quality there is nothing to compose.
    // The others ask for the lowest quality of their gate, and a tab without a gate suits any
    // piece.
    bool suits(const EquipEntry& equip) const {
        if (tab == Compose) return g_ItemTable.getOrEmpty(equip.TemplateId).qualityUpgradeId != 0;
        return !gate || equip.Quality >= gate->lowest;
    }
};

// clang-format off
constexpr std::array<ForgeTab, 5> kTabs = {{
    {Upgrade, createEquipDetail_Upgrade, nullptr},
    {Emchant, createEquipDetail_Enchant, &qyBagEquipHandler::getEquipCanEnchant},
    {Cuilian, createEquipDetail_Cuilian, &qyBagEquipHandler::getEquipCanCuilian},
    {StarUp,  createEquipDetail_StarUp,  nullptr},
    {Compose, createEquipDetail_Compose, &qyBagEquipHandler::getEquipCanJueXing},
}};
// clang-format on

const ForgeTab& forgeTab(int number) { return kTabs[static_cast<std::size_t>(number - 1)]; }

/// One piece of equipment, with a page for each way of growing it.
class qyEquipDetailWnd : public qyTabWnd {
public:
    qyEquipDetailWnd() : qyTabWnd("bag/equipment/equip_detail") {}

    // The tab comes last, because bopen judges it by the piece that was just put into shown_.
    void refresh(const EquipEntry& equip, int heroTemplateId, EEquipForgeTab tab) {
        shown_ = {equip, heroTemplateId};
        showPiece();
        selectOrUpgrade(static_cast<int>(tab));
    }

    // A piece that is no longer found empties shown_.equip, and then only the page is redrawn,
    // since showPiece needs a piece.
    void refreshCurEquip() {
        if (!shown_.equip) return;
        const EquipEntry* now = g_Self->kBagEquipHandler->getItemFromHeroBagByItemId(shown_.equip->id());
        shown_.equip = now ? std::optional(*now) : std::nullopt;
        if (!now) return refreshPage();
        showPiece();
        // Keeps the player's tab where it still suits. A piece that has just reached its last
        // quality has no qualityUpgradeId, so Compose gives way to Upgrade.
        selectOrUpgrade(currTab());
    }

    /// Until the page is drawn again. The player may be looking at another piece by now.
    void lockXilian(const ToldId& equipId) {
        if (!shown_.equip || shown_.equip->id() != equipId) return;
        // The button is enabled again by show() of the enchant page.
        if (Page* gems = page(Emchant)) gems->part<Button>("btnXilian").setEnabled(false);
    }

private:
    void build() override {
        detailPanel_.emplace(part("detailPanel"));
        for (const ForgeTab& each : kTabs) {
            // The lambda may keep the entry by reference after the loop, because kTabs has static
            // storage.
            addPage(each.tab, [this, &each] { return each.createPage(*this, shown_); });
            if (!each.gate) continue;
            qyUIEffect::createNotifyTagScaleAction(part(each.newMark()));
            lockWhileClosed(part(each.button()), each.gate->function);
        }
        for (const char* arrow : {"btnLeft", "btnRight"}) {
            part(arrow).setCascadesOpacity(true);
            qyUIEffect::runFadeToAction(part(arrow));
        }
        using namespace qyGameEvent;
        // Plain items count too: costs and growth dots depend on what the bag holds.
        onWhileShown({Event_Update_BagEquip, Event_Update_Hero, Event_Update_BagItem},
                     [this] { refreshCurEquip(); });
        initTab(MaxNum);
    }

    void onShown() override {
        // Returns at once if no piece has been set yet.
        refreshCurEquip();
        selectTab(Upgrade);
    }

    // Needs a piece in shown_.equip, which this and both helpers dereference; refresh has just set
    // it and refreshCurEquip has just found it.
    void showPiece() {
        detailPanel_->refresh(*shown_.equip, shown_.heroTemplateId);
        offerOtherPieces();
        visibleNotify();
    }

    void offerOtherPieces() {
        // Copies, because the pager's callback outlives this call and the hero's list may change
        // in between.
        std::vector<EquipEntry> worn;
        for (const HeroEntry::Worn* each : g_Self->kHeroHandler->getHeroEquips(shown_.heroTemplateId))
            worn.push_back(each->Equip);
        // For a piece the hero doesn't wear, find stops at the end and the place equals the size:
        // 4 for four worn pieces, whose own places are 0 to 3.
        const auto place = std::ranges::find(worn, shown_.equip->id(), &EquipEntry::id) - worn.begin();
        part<Pager>("pager").set(static_cast<int>(worn.size()), static_cast<int>(place),
                                 [this, worn](int next) {
                                     // Copied out first, because refresh comes back to
                                     // offerOtherPieces, where this callback and its list may be
                                     // replaced while they are in use.
                                     const EquipEntry piece = worn[static_cast<std::size_t>(next)];
                                     refresh(piece, shown_.heroTemplateId, currTab<EEquipForgeTab>());
                                 });
    }

    void visibleNotify() {
        const EquipEntry& equip = *shown_.equip;
        for (const ForgeTab& each : kTabs) {
            Node& button = part(each.button());
            button.setVisible(each.suits(equip));
            // The null test has to come before the call through the member pointer.
            RedDot::on(button).setGrowth(each.canGrow && (*g_Self->kBagEquipHandler.*each.canGrow)(equip));
            if (!each.gate) continue;
            const bool isLocked = qyFunHelper::isLockNoTip(each.gate->function);
            // New means open to the player and not yet visited. doSelectTab stores the number 1,
            // which is read back here as text.
            setShown(each.newMark(),
                     !isLocked && qyGameCore::Instance().getConfigValue(each.visitedKey()) != "1");
        }
    }

    /// A tab that the piece before had, and this one lacks, is left without a word.
    void selectOrUpgrade(int tab) {
        // Checked before bopen, since forgeTab would read outside the array: with five tabs, 0 and
        // 6 both lead to Upgrade.
        const bool exists = tab >= 1 && tab <= std::ssize(kTabs);
        selectTab(exists && bopen(tab) ? tab : static_cast<int>(Upgrade));
    }

    // The lock is asked first and gives its own tip, so a locked tab never also tells of a quality
    // that is too low.
    bool bopen(int tab) override {
        if (!shown_.equip) return false;
        const ForgeTab& asked = forgeTab(tab);
        if (asked.gate && qyFunHelper::isLockAndTip(asked.gate->function)) return false;
        if (asked.suits(*shown_.equip)) return true;
        // Silent for the tab that is already open, so that a change of piece falls back to Upgrade
        // without a bubble; only a tab newly asked for explains itself.
        if (asked.gate && tab != currTab()) g_Bubble.bubbleInfo(asked.gate->tooLowText);
        return false;
    }

    void doSelectTab() override {
        const ForgeTab& current = forgeTab(currTab());
        // The visible mark stands for "not visited yet", so the setting is written on the first
        // visit and not on later ones.
        if (!current.gate || !part(current.newMark()).isVisible()) return;
        setShown(current.newMark(), false);
        qyGameCore::Instance().setConfigValue(current.visitedKey(), 1);
    }

    // Changed in place, as the pages were given a reference to it.
    ShownEquip shown_;
    std::optional<qyEquipDetail_Detail> detailPanel_;
};

const RegisterWnd<qyEquipDetailWnd> registered(showEquipDetailWnd, redrawEquipDetail, lockEquipXilian);

}  // namespace
