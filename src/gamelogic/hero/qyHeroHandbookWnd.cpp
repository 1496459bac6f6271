/*
 * Shows the heroes of one country at a time, with a bar of awards for collecting them. The tab's
 * number is also the country and is matched with param1 of the target tasks. Choosing a tab fills
 * the list and the background and then calls updateFirstPanel; a change of heroes refills the list
 * and the panel, a claimed award just the panel. The bar, the marker and the awards share one
 * scale, set in showCollection.
 */
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/GameData.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/task/Events.h"
#include "gamecore/player/task/TargetTasks.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/common/qyHeroCard.h"
#include "gamelogic/common/showIconClaim.h"
#include "gamelogic/common/showLock.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/task/Messages.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/task/qyTargetTaskTable.h"

namespace {

constexpr int kCountries = 4;
constexpr int kSoManyHeroes = 11376;

// Ownership is looked up at the tap, not when the card was drawn, so the card's handler needs to
// carry nothing but the id.
void tellOf(int heroId) {
    if (const HeroEntry* owned = g_GameData.HeroList.find(heroId))
        showRankTipSingleWnd(toValue(*owned), false);
    else
        showHeroGetWay(heroId);
}

void showHero(Row& cell, const qyHeroRecord* hero) {
    auto& card = cell.part<qyHeroCard>("card");
    const bool isOwned = g_GameData.HeroList.find(hero->id);
    card.refresh(hero->id);
    card.setGrey(!isOwned);
    card.setText("lbHeroName", hero->name.text);
    if (!isOwned) card.part("lbHeroName").setColor(FONT_COLOR_WHITE);
    card.onTap([id = hero->id] { tellOf(id); });
}

void showTarget(Parts& slot, const qyTargetTaskRecord& target) {
    const bool isReached = isTargetTaskReached(target);
    // A target counts as taken only once it is also reached, whatever the record of taken awards
    // says.
    const ClaimState state = claimState(isReached, isReached && isTargetTaskTaken(target));
    slot.setText("lbNeed", formatText(kSoManyHeroes, target.param2));
    auto& icon = slot.part<qyItem>("icon");
    icon.refreshAward(firstAward(target.award), {.name = false});
    showClaim(icon, state);
    // Slots are filled again after each update, so every state but Waiting sets an empty handler;
    // otherwise a claimed award would keep its old tap and ask again.
    icon.onTap(state == ClaimState::Waiting ? [id = target.id] { ask::WS_TargetTask_Award_Req(id); }
                                            : std::function<void()>());
}

/// All heroes that can be had, country by country, and the awards for collecting them.
class qyHeroHandbookWnd : public qyTabWnd {
public:
    qyHeroHandbookWnd() : qyTabWnd("hero/handbook") {}
    void refresh() { selectTab(ECountryType::Wei); }

private:
    void build() override {
        onTap("btnPreview", [this] { giveWayTo(showHeroPreview(country())); });
        onTapWhenOpen(part<Control>("btnSoulHall"), EFuncType::HeroSoul,
                      [this] { giveWayTo(showHeroSoulHall()); });
        on(qyGameEvent::Event_TargetTask_Award, [this] { updateFirstPanel(); });
        // The way to a hero leads through windows in front of this one.
        onWhileShown(qyGameEvent::Event_Update_Hero, [this] {
            list().refill();
            updateFirstPanel();
        });
        initTab(kCountries);
    }

    ECountryType country() const { return currTab<ECountryType>(); }

    void doSelectTab() override {
        list().fill(g_HeroTable.getHeroHandbookList(country()), showHero);
        // Going back to the top belongs to a change of tab; the refill after a hero update does
        // not ask for it.
        list().scrollTo(0);
        const auto shown = qyIconHelper::getHeroCountryBgAndText(country());
        setPicture("bg0", shown.background);
        setText("lbCountry", shown.name);
        updateFirstPanel();
    }

    void updateFirstPanel() {
        const auto targets = g_TargetTaskTable.having([this](const qyTargetTaskRecord& task) {
            return task.type == ETargetTaskType::HeroHandBook && task.param1 == currTab();
        });
        // showCollection reads the first target, so it must not be called with an empty list.
        setShown("collection", !targets.empty());
        if (!targets.empty()) showCollection(targets);
        // The dots are renewed on all tabs, since an award may be waiting in a country that is not
        // open.
        for (int tab = 1; tab <= kCountries; ++tab)
            RedDot::on(part(fmt::format("tab{}", tab)))
                .setWanted(hasTargetTaskRed(ETargetTaskType::HeroHandBook, tab));
    }

    void showCollection(const qyTargetTaskTable::List& targets) {
        // The first target's param3 sets the full length for the whole bar, and at least 1 is
        // taken because it is a divisor below.
        const int all = std::max(targets.front()->param3, 1);
        // Owning more than the full count must not push the bar or the marker past the end.
        const int owned = std::min(g_Self->kHeroHandler->getHasCountryNum(country()), all);
        // Rounding up makes the first hero visible: 1 of 300 gives 1 percent, not 0, and 7 of 30
        // gives 24.
        part<Progress>("bar").setPercent(std::ceil(100.0 * owned / all));
        setDigits("dgOwned", owned);
        putOnBar(part("marker"), owned, all);
        fillPlaces("target.", targets, [this, all](Parts& award, const qyTargetTaskRecord* target) {
            showTarget(award, *target);
            putOnBar(award.root(), target->param2, all);
        });
    }

    void putOnBar(Node& mark, int count, int all) {
        // On a bar 600 wide, a target of 10 out of 30 is put at 200. Only x changes; the height
        // set in the layout stays.
        const float share = static_cast<float>(count) / static_cast<float>(all);
        mark.setPosition(part("bar").contentSize().width * share, mark.position().y);
    }
};

const RegisterWnd<qyHeroHandbookWnd> registered(showHeroHandbookWnd);

}  // namespace
