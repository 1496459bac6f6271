/*
 * Shows the player's heroes as a row of cards and lets one be dragged from there onto the grid. A
 * card's button notes the hero in pressed_, the glass above the list follows the finger, and once
 * it leaves the list isInHand_ turns the touch into a drag that the grid draws. Letting go resets
 * both fields and reports hero and slot through place_; the panel does not change the formation
 * itself.
 */
#include "gamelogic/formation/qyFormationHeroListPanel.h"

#include "gamebase/widget/edgeArrows.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/showQuality.h"
#include "gamelogic/formation/EmbattleGrid.h"
#include "gamelogic/rank/Openers.h"

using engine::Touch;
using engine::TouchPhase;

qyFormationHeroListPanel::qyFormationHeroListPanel(Node& band, EmbattleGrid& grid, Place place)
    : Parts(band), grid_(grid), place_(std::move(place)) {
    showEdgeArrows(list("heroList"), part("moreLeft"), part("moreRight"));
    // Cards come and go as the list scrolls, so the finger is followed from above them.
    part("glass").setTouchHandler([this](const Touch& touch) { return follow(touch), true; },
                                  {.swallow = false});
}

void qyFormationHeroListPanel::refresh() {
    std::vector<int> heroes;
    // The rows hold ids, not pointers, so a card drawn later looks its hero up afresh and hides if
    // there is none.
    for (const HeroEntry* hero : g_Self->kHeroHandler->getSortedHeros()) heroes.push_back(hero->id());
    list("heroList").fill(heroes, [this](Row& card, int id) {
        const HeroEntry* hero = g_Self->kHeroHandler->getHeroByTemplateId(id);
        card.root().setVisible(hero);
        if (hero) showCard(card, *hero);
    });
}

void qyFormationHeroListPanel::showCard(Row& card, const HeroEntry& hero) {
    const qyFormation& formation = *g_Self->kFormation;
    const int id = hero.id();
    card.part<qyItem>("icon").refreshHero(hero.HeroBaseInfo);
    card.part("icon").setTouchable(false);
    setHeroName(hero.HeroBaseInfo, card.part<Label>("lbHeroName"));
    card.setShown("markWorking", formation.isWorking(id));
    card.setShown("markPartner", formation.isPartner(id));

    auto& button = card.part<Control>("btnTouch");
    // Whether the hero fights is asked at the moment of the press, not when the card was drawn.
    // One who does gives 0, which means nothing to drag.
    button.on(ControlEvent::Down, [this, id] { pressed_ = g_Self->kFormation->isWorking(id) ? 0 : id; });
    button.onTap([id] { showOwnHeroTip(id); });
}

void qyFormationHeroListPanel::follow(const Touch& touch) {
    // Every phase but Moved ends in letGo, a touch's beginning included, so the button has to set
    // pressed_ after the glass has seen that touch begin.
    if (touch.phase != TouchPhase::Moved) return letGo(touch);
    RowList& cards = list("heroList");
    // The finger must be off the list and far enough from its start, so scrolling along the cards
    // never picks one up. The |= keeps the hero in hand when the finger comes back over the list.
    isInHand_ |=
        pressed_ != 0 && !cards.containsWorld(touch.position) && engine::isDrag(touch.position - touch.start);
    if (!isInHand_) return;
    cards.setScrollable(false);
    // Slot 0 tells that the hero comes from no slot of the grid.
    grid_.carry({0, pressed_}, touch.position);
}

// Both fields are cleared before any return, so that no hero is left over for the next touch. The
// redraw takes away the carried figure even if the drop fails; only a touch that Ended over a slot
// places the hero, not one that was broken off.
void qyFormationHeroListPanel::letGo(const Touch& touch) {
    const int hero = std::exchange(pressed_, 0);
    if (!std::exchange(isInHand_, false)) return;
    list("heroList").setScrollable(true);
    grid_.redraw();
    const int slot = grid_.slotAt(touch.position);
    if (touch.phase == TouchPhase::Ended && slot != 0) place_(hero, slot);
}

void showOwnHeroTip(int heroId) {
    if (const HeroEntry* hero = g_Self->kHeroHandler->getHeroByTemplateId(heroId))
        showRankTipSingleWnd(toValue(*hero), true);
}
