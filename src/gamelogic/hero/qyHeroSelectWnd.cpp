/*
 * Lists the player's heroes by tab and does with the tapped one whatever the opener asked for.
 * Each refresh method packs its purpose into a Mode (whom to leave out, what a tap does, how to
 * sort) and passes it to begin, which stores it and selects the tab. The list is built anew from
 * the handler and the stored mode on a tab change and on a hero update while the window is shown.
 * Modes that serve a callback check the hero first and end in handOver, which hides the window.
 */
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/showQuality.h"
#include "gamelogic/hero/HeroCards.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "platform/Log.h"
#include "protocol/hero/Messages.h"
#include "protocol/hero/Training.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroTable.h"

namespace {

using enum EHeroTabType;
using Hero = HeroEntry::Base;
using Callback = std::function<void(int templateId)>;

enum Text { LevelTooLow = 10211, RarityTooLow = 10212 };

constexpr int kLeastLevelToReset = 10;

// Being new counts only on the UnUse tab, where it takes the place of the standing badge.
std::string markOf(int heroId, EHeroTabType tab) {
    const bool isNew = tab == UnUse && g_Self->kHeroHandler->isNewHero.contains(heroId);
    return isNew ? getLanguageImagePath("hero_new.png") : standingBadge(heroId, tab);
}

void showCard(Row& card, const Hero& hero, EHeroTabType tab) {
    const qyHeroRecord* record = g_HeroTable.getRecord(hero.TemplateId);
    // A hero without a table record is logged and its card left unfilled, because the type and
    // country below are read from that record.
    if (!record) return platform::logWarning("error hero template id: {}", hero.TemplateId);
    auto& icon = card.part<qyItem>("icon");
    icon.refreshHero(hero);
    // The icon lets touches go, so that the tap belongs to the card, which does the picking.
    icon.setTouchable(false);
    icon.setText("lbName", "");
    setHeroName(hero, card.part<Label>("lbHeroName"));
    card.setPicture("spRarity", fmt::format("image/herodetail/herodetail_rarity{}.png", aptitudeOf(hero)));
    card.setPicture("spType", qyIconHelper::getHeroTypeIconPath(record->heroType));
    card.setPicture("spCountry", qyIconHelper::getHeroCountryBgAndText(record->country).tagIcon);
    card.setPicture("spState", markOf(hero.TemplateId, tab));
    card.part("quality").setColor(qyColor::getHeroNameColor(hero.Quality));
    card.setDigits("dgFightValue", hero.FV);
}

/// Lets the player pick one of their heroes, for whatever its opener needs one.
class qyHeroSelectWnd : public qyTabWnd {
public:
    qyHeroSelectWnd() : qyTabWnd("hero/select") {}

    // The hero whose equipment is to be exchanged can't be chosen as its own counterpart. The
    // picked hero goes first to the swap window and the given one second.
    void refreshSwapEquip(int templateId) {
        begin(Battle,
              {{templateId}, [=](const Hero& hero) { showHeroSwapWnd(hero.TemplateId, templateId); }});
    }

    // The master is left out, and the strongest come first. A tap sends the request at once,
    // without handOver, so nothing here hides the window.
    void refreshPartner(int partnerIndex, int master) {
        const auto putOn = [=](const Hero& hero) {
            ask::WS_Hero_PutOnPartner_Req(partnerIndex, master, hero.TemplateId);
        };
        begin(UnUse, {{master}, putOn, true});
    }

    void refreshHeroSelCallback(const Callback& callback) {
        begin(Battle, {{}, [=, this](const Hero& hero) {
                           // Level 10 passes and level 9 gets the bubble; after a refusal the
                           // window stays, so another hero can be tapped.
                           if (hero.Level < kLeastLevelToReset) return g_Bubble.bubbleInfo(LevelTooLow);
                           handOver(hero, callback);
                       }});
    }

    void refreshHeroChuangongCallback(const Callback& callback, std::vector<int> cannotSelList) {
        begin(Battle, {std::move(cannotSelList), [=, this](const Hero& hero) {
                           // The rarity comes from the hero table, not from the owned hero's
                           // quality, so raising a hero's quality doesn't get it past this check.
                           if (g_HeroTable.getOrEmpty(hero.TemplateId).rarity < ERarityType::A)
                               return g_Bubble.bubbleInfo(RarityTooLow);
                           handOver(hero, callback);
                       }});
    }

private:
    /// What the choice is for.
    struct Mode {
        // Template ids that must not appear in the list, whichever tab is open.
        std::vector<int> leftOut;
        std::function<void(const Hero&)> pick;
        bool strongestFirst = false;
    };

    void build() override {
        onWhileShown(qyGameEvent::Event_Update_Hero, [this] { showHeroes(); });
        initTab(UnUse);
    }

    EHeroTabType listed() const { return currTab<EHeroTabType>(); }

    // The mode has to be stored before the tab is selected, since drawing the tab reads whom to
    // leave out and how to sort.
    void begin(EHeroTabType tab, Mode mode) {
        mode_ = std::move(mode);
        selectTab(tab);
    }

    std::vector<Hero> getHeroList() const {
        std::vector<Hero> heroes;
        // Every id listed for the tab must be known to the handler, as the entry found is
        // dereferenced right away. The base info is copied, so the result is a snapshot.
        for (const int id : heroesOf(listed())) {
            if (!std::ranges::count(mode_.leftOut, id))
                heroes.push_back(g_Self->kHeroHandler->getHeroByTemplateId(id)->HeroBaseInfo);
        }
        // Compares fight value, then aptitude, then level, all descending: of two heroes with 5000
        // and aptitude 3, level 40 comes before level 38. Full ties keep the order of the tab,
        // thanks to the stable sort.
        if (mode_.strongestFirst)
            std::ranges::stable_sort(heroes, std::greater(), [](const Hero& hero) {
                return std::tuple(hero.FV, aptitudeOf(hero), hero.Level);
            });
        return heroes;
    }

    // Only a change of tab asks for the top of the list; a hero update goes straight to
    // showHeroes, without this scroll.
    void doSelectTab() override {
        showHeroes();
        list().scrollTo(0);
    }

    void showHeroes() {
        const auto fill = [this](Row& card, const Hero& hero) {
            showCard(card, hero, listed());
            // The hero is captured by value, because the list it came from is a temporary that is
            // gone by the time of the tap.
            card.onTap([this, hero] {
                // The function is copied before it runs: what it opens may call begin and replace
                // mode_, which would destroy the function in the middle of its own call. An empty
                // one makes the tap do nothing.
                if (const auto pick = mode_.pick) pick(hero);
            });
        };
        list().fill(getHeroList(), fill);
    }

    // The callback runs before the window hides. Without a callback nothing happens and the window
    // stays open.
    void handOver(const Hero& hero, const Callback& callback) {
        if (!callback) return;
        callback(hero.TemplateId);
        hide();
    }

    Mode mode_;
};

const RegisterWnd<qyHeroSelectWnd> registered(showHeroSelectWnd, selectHeroToSwapEquip, selectHeroAsPartner,
                                              selectHeroToReset, selectHeroToInherit);

}  // namespace
