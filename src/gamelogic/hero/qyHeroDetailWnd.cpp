/*
 * Shows one hero of the player with a pager through a list of heroes and a row of tabs. Opening,
 * paging and data updates all meet in showHero, which looks the hero up, redraws the fixed panels
 * and tab marks and then selects a tab. templateId_ and heroDescList_ are the shared state: the id
 * has to be set before the list, because the pager's index is derived from it. A tab's page is
 * made by the function in its kTabs row.
 */
#include "base/util/qyGameCore.h"
#include "gamebase/widget/Pager.h"
#include "gamebase/widget/RedDot.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/common/showLock.h"
#include "gamelogic/hero/HeroPage.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/qyHeroDetailWnd_Avatar.h"
#include "gamelogic/hero/qyHeroDetailWnd_Base.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/hero/Training.h"
#include "tables/hero/qyHeroServantTable.h"

namespace {

using enum EHeroDetailTab;

// A row without a function is open from the start, as both lock checks are skipped for it.
struct Tab {
    EHeroDetailTab tab;
    MakeHeroPage* makePage;
    std::optional<EFuncType> function{};
};

/// Those with a function in the order in which they open: the next one is grey, the later ones are hidden.
constexpr Tab kTabs[] = {
    {Detail, createHeroDetailDetailPanel},
    {Skill, createHeroDetailSkillPanel},
    {StarUp, createHeroDetailWnd_StarupPanel},
    {Phase, createHeroDetailJuexingPanel},
    {Fate, createHeroFateDetailPanel, EFuncType::Fate},
    {XiLian, createHeroDetailXiliangPanel, EFuncType::HeroRefresh},
    {Partner, createHeroPartnerDetailPanel, EFuncType::Follower},
};

// The enum's value is part of the button's name in the layout, so a tab of value 3 needs a "tab3".
// Renumbering the enum would break this.
std::string buttonOf(EHeroDetailTab tab) { return fmt::format("tab{}", static_cast<int>(tab)); }

/// These wear a badge from their opening until the player has looked at them.
bool isAnnounced(EHeroDetailTab tab) { return tab == Fate || tab == Partner; }

// The tab's number is also stored under this key, so after renumbering, a seen mark would count
// for another tab.
std::string guideKey(EHeroDetailTab tab) {
    return ofRole(fmt::format("HeroGuide_{}", static_cast<int>(tab)));
}

// Anything but "1" counts as not seen yet, a missing value included.
bool wasSeen(EHeroDetailTab tab) { return qyGameCore::Instance().getConfigValue(guideKey(tab)) == "1"; }

/// One hero of the player, and every way to make it stronger.
class qyHeroDetailWnd : public qyTabWnd {
public:
    qyHeroDetailWnd() : qyTabWnd("hero/hero_detail") {}

    /// Without a tab it shows the one that was used last.
    void refresh(int templateId, std::vector<int> heroList, EHeroTabType listKind, EHeroDetailTab tab) {
        templateId_ = templateId;
        heroType_ = listKind;
        setShown("pager", heroList.size() > 1);
        // Comes after templateId_ is set, or the pager would be placed at the previous hero.
        setHeroList(std::move(heroList));
        layerTips_.hide();
        showHero(tab);
    }

    void onTouch(EHeroDetailTab tab) {
        const Tab* row = std::ranges::find(kTabs, tab, &Tab::tab);
        // An unknown tab is ignored. The test for the end must come first, since the rest reads
        // the row.
        if (row == std::end(kTabs) || (row->function && qyFunHelper::isLockAndTip(*row->function))) return;
        selectTab(tab);
    }

    void onRight() { pager().turnTo(pager().index() + 1); }
    int templateId() const { return templateId_; }

    // Draws over two panels and stores nothing, so the next showHero brings back the real level
    // and experience.
    void previewLevel(int level, double percent) {
        layerAvatar_.showLevel(level);
        layerBase_.showExp(percent);
    }

    void refreshUpdate() {
        if (!isShow()) return;
        if (!g_Self->kHeroHandler->hasHeroByTemplateId(templateId_)) return hide();
        // The list is rebuilt from the kind of list, not from the ids handed to refresh, so heroes
        // gained or lost since then are taken into account.
        setHeroList(inOrderOfBefore(heroesOf(heroType_)));
        showHero({});
    }

private:
    void build() override {
        // The lambdas keep references to the rows, which is fine only because kTabs has static
        // storage.
        for (const Tab& row : kTabs)
            addPage(row.tab, [this, &row] { return row.makePage(*this, templateId_); });
        initTab(std::size(kTabs));
        for (const Tab& row : kTabs) {
            onTap(buttonOf(row.tab), [this, &row] { onTouch(row.tab); });
            if (row.function) lockWhileClosed(part(buttonOf(row.tab)), *row.function);
        }

        using namespace qyGameEvent;
        on({Event_Update_Hero, Event_Update_FragHero, Event_Update_BagItem}, [this] { refreshUpdate(); });
    }

    Pager& pager() { return part<Pager>("pager"); }

    /// Who grows rises in the lists, but not while the player leafs through them.
    std::vector<int> inOrderOfBefore(std::vector<int> heroes) const {
        // Sorts by the former position. Ids that weren't there all get the end position and, the
        // sort being stable, follow in their new order: with 7, 3, 9 before and 9, 3, 5, 7 now,
        // the result is 7, 3, 9, 5.
        std::ranges::stable_sort(heroes, {}, [this](int id) {
            return std::ranges::find(heroDescList_, id) - heroDescList_.begin();
        });
        return heroes;
    }

    void setHeroList(std::vector<int> heroes) {
        heroDescList_ = std::move(heroes);
        const auto found = std::ranges::find(heroDescList_, templateId_);
        // A hero that isn't in the list leaves the pager at its present index.
        const int index =
            found == heroDescList_.end() ? pager().index() : static_cast<int>(found - heroDescList_.begin());
        // The index handed back counts in heroDescList_, so list and pager have to be changed
        // together.
        pager().set(static_cast<int>(heroDescList_.size()), index, [this](int at) { selectShowHero(at); });
    }

    void selectShowHero(int index) {
        templateId_ = heroDescList_[static_cast<std::size_t>(index)];
        // The list may be older than the player's heroes, so one that is gone closes the window.
        if (!g_Self->kHeroHandler->hasHeroByTemplateId(templateId_)) return hide();
        layerTips_.hide();
        showHero({});
    }

    void showHero(EHeroDetailTab wanted) {
        const auto hero = findOwnedHero(templateId_);
        if (!hero) return;
        layerAvatar_.refreshDetail(*hero);
        layerBase_.refresh(*hero);
        visibleNotify(*hero);
        // An empty value means no tab was asked for, as after paging or an update; then the
        // current tab is kept where the hero allows it.
        selectTab(wanted != EHeroDetailTab{} ? wanted : tabToKeep(*hero));
    }

    EHeroDetailTab tabToKeep(const OwnedHero& hero) const {
        const auto tab = currTab<EHeroDetailTab>();
        // Partner is the only tab that depends on the hero. Paging from one with partners to one
        // without must not leave that page open.
        const bool isLost =
            tab == Partner && (!takesPartners(hero.base) || !g_HeroServantTable.getRecord(hero.id()));
        return isLost ? Detail : tab;
    }

    void visibleNotify(const OwnedHero& hero) {
        const qyHeroHandler& heroes = *g_Self->kHeroHandler;
        // These marks must be set before the loop below, where announce may clear them again in
        // favour of a badge.
        mark(StarUp, g_Self->kHeroFragHandler->getHeroCanStarUp(hero.id()));
        mark(Skill, heroes.getHeroCanskillUp(hero.entry));
        mark(Phase, heroes.getHeroCanJuxingUp(hero.entry));
        mark(XiLian, heroes.getHeroCanXiLian(hero.entry));
        mark(Partner, heroes.getHeroCanParners(hero.entry));
        RedDot::on(part(buttonOf(Partner))).setWanted(heroes.hasEmptyPartnerPlace(hero.entry));

        bool isBehindLock = false;
        for (const Tab& row : kTabs) {
            const bool isLocked = row.function && qyFunHelper::isLockNoTip(*row.function);
            Node& button = part(buttonOf(row.tab));
            // Uses the lock state of the rows before this one. With Fate open and XiLian and
            // Partner locked, XiLian still shows and Partner is hidden.
            button.setVisible(!isBehindLock && (row.tab != Partner || takesPartners(hero.base)));
            if (isAnnounced(row.tab)) announce(row.tab, !isLocked && !wasSeen(row.tab));
            isBehindLock |= isLocked;
        }
    }

    void mark(EHeroDetailTab tab, bool canGrow) { RedDot::on(part(buttonOf(tab))).setGrowth(canGrow); }

    /// The badge takes the red dot's place.
    void announce(EHeroDetailTab tab, bool isNew) {
        setShown(buttonOf(tab) + ".new", isNew);
        // Without a badge the marks stay just as visibleNotify set them.
        if (!isNew) return;
        mark(tab, false);
        RedDot::on(part(buttonOf(tab))).setWanted(false);
    }

    void doSelectTab() override {
        const auto tab = currTab<EHeroDetailTab>();
        if (!isAnnounced(tab) || wasSeen(tab)) return;
        // Must be stored before visibleNotify runs, which reads it back to take the badge away and
        // let the red dot return.
        qyGameCore::Instance().setConfigValue(guideKey(tab), "1");
        if (const auto hero = findOwnedHero(templateId_)) visibleNotify(*hero);
    }

    int templateId_ = 0;
    std::vector<int> heroDescList_;
    EHeroTabType heroType_{};
    qyHeroDetailWnd_Avatar layerAvatar_{part("layerAvatar")};
    // Must stay declared before layerBase_, which is handed a reference to it: members are
    // constructed in the order of declaration.
    qyHeroEquipSlotTips layerTips_{part("layerTips"), *this};
    qyHeroDetailWnd_Base layerBase_{part("layerBase"), layerTips_};
};

// Lists the opener and the five calls that Openers.h declares for this class.
const RegisterWnd<qyHeroDetailWnd> registered(showHeroDetailWnd, touchHeroDetailTab, showNextHeroInDetail,
                                              heroInDetail, previewHeroLevel, redrawHeroDetail);

}  // namespace
