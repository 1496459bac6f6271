/*
 * Edits a private copy of the task team that the world handler keeps for the task windows. Refresh
 * copies the shared list into chosen_, taps on rows add or remove heroes there, and only the sure
 * button writes it back and calls showChosenTaskTeam. Leaving the window in another way keeps the
 * former team.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/common/qyHeroCard.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "gamelogic/world/TeamStrength.h"
#include "protocol/world/WorldRules.h"

namespace {

enum Text { Strength = 24412, TeamIsFull = 24413 };

/// Lets the player choose who goes on a task, of the heroes that aren't away.
class qyWorldHeroSelectWnd : public qyBaseWnd {
public:
    qyWorldHeroSelectWnd() : qyBaseWnd("world/hero_select") {}

    void refresh() {
        chosen_ = g_Self->kWorldHandler->wndTaskHeroSelList;
        list().fill(atHome(), [this](Row& row, const HeroEntry::Base& hero) { showHero(row, hero); });
        showStrength();
    }

private:
    void build() override {
        onTap("btnSure", [this] {
            // The team must be stored before showChosenTaskTeam is called, since the handler's
            // list is how the choice gets out of this window.
            g_Self->kWorldHandler->wndTaskHeroSelList = chosen_;
            hide();
            showChosenTaskTeam();
        });
    }

    /// The strongest first, and those last that serve another.
    static std::vector<HeroEntry::Base> atHome() {
        const auto away = g_Self->kWorldHandler->getWordTaskCanNotSelheroList();
        std::vector<HeroEntry::Base> heroes;
        for (const auto& group :
             {g_Self->kHeroHandler->getSortedHeros(), g_Self->kHeroHandler->getEntourageHeros()})
            for (const HeroEntry* hero : group)
                if (!std::ranges::count(away, hero->id())) heroes.push_back(hero->HeroBaseInfo);
        return heroes;
    }

    void showHero(Row& row, const HeroEntry::Base& hero) {
        auto& card = row.part<qyHeroCard>("card");
        card.refresh(hero);
        // The card lets touches through, so that the tap reaches the row.
        card.setTouchable(false);
        row.setShown("spChosen", std::ranges::count(chosen_, hero.TemplateId) > 0);
        row.onTap([this, id = hero.TemplateId] { choose(id); });
    }

    void choose(int hero) {
        // One tap handler serves both ways: erase returns 0 if the hero wasn't chosen, and only
        // then is he added. The limit is checked after that, so a full team can still lose a
        // member.
        if (std::erase(chosen_, hero) == 0) {
            if (chosen_.size() == kMostTaskHeroes) return g_Bubble.bubbleInfo(TeamIsFull, kMostTaskHeroes);
            chosen_.push_back(hero);
        }
        // Filling the rows again runs showHero, which sets the chosen marks from chosen_.
        list().refill();
        showStrength();
    }

    void showStrength() { setText("lbStrength", formatText(Strength, strengthOf(chosen_))); }

    std::vector<int> chosen_;
};

const RegisterWnd<qyWorldHeroSelectWnd> registered(showWorldHeroSelectWnd);

}  // namespace
