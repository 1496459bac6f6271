/*
 * Lists the fates of a hero in one tab, filled anew on each show.
 */
#include "gamelogic/hero/FateCell.h"
#include "gamelogic/hero/HeroPage.h"
#include "protocol/hero/Fates.h"

namespace {

/// The hero's bonds with equipment and with other heroes.
class qyHeroDetailWnd_Fate : public HeroPage {
public:
    using HeroPage::HeroPage;

private:
    void show(const OwnedHero& hero) override {
        list().fill(fatesOf(hero.entry), showFate);
        // Back to the top for another hero; a redraw of the same one keeps the player's place in
        // the list.
        if (std::exchange(shownId_, hero.id()) != hero.id()) list().scrollTo(0);
    }

    int shownId_ = 0;
};

}  // namespace

std::unique_ptr<Page> createHeroFateDetailPanel(qyBaseWnd& window, const int& templateId) {
    return std::make_unique<qyHeroDetailWnd_Fate>(window, "hero/hero_fates", templateId);
}
