/*
 * Fills the cells of the hero list and picks the badges that tell where a hero stands. Owned
 * heroes are drawn from their entry, the others from their template id and the count of fragments
 * held. Everything is read from the player's handlers at the time of the call, so a cell shows a
 * change only after another refresh. These functions need g_Self to be set.
 */
#include "gamelogic/hero/HeroCards.h"

#include "base/text/qyLanguage.h"
#include "gamebase/widget/RedDot.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/common/qyHeroCard.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "tables/common/Award.h"

namespace {

FragEntry heldFragments(int templateId) {
    return {templateId, g_Self->kHeroFragHandler->getHeroFragCount(templateId)};
}

int neededFragments(int templateId) {
    // The full price of the hero, not what is still missing.
    return static_cast<int>(g_Self->kHeroFragHandler->getHeroComposeNeeds(templateId).needFrag);
}

// Runs at the tap, not when the card is drawn, so fragments gained or spent in between are
// counted.
void composeOrFind(int templateId) {
    const FragEntry held = heldFragments(templateId);
    if (g_Self->kHeroFragHandler->isEnough(held))
        showFragComposeWnd(held, ELinkType::Hero);
    else
        showHeroGetWay(templateId,
                       Award{ECommonAwardType::HeroFrag, templateId, neededFragments(templateId)});
}

}  // namespace

// A hero in the battle tab has two possible pictures: support for a partner, fighting for the
// rest. Tabs other than the three named here have no badge.
std::string standingBadge(int templateId, EHeroTabType tab) {
    if (tab == EHeroTabType::Entourage) return getLanguageImagePath("hero_bench.png");
    if (tab == EHeroTabType::UnUse) return getLanguageImagePath("hero_unuse.png");
    if (tab != EHeroTabType::Battle) return "";
    return getLanguageImagePath(g_Self->kFormation->isPartner(templateId) ? "hero_support.png"
                                                                          : "hero_fighting.png");
}

std::string dutyBadge(int heroId) {
    // The line-up is asked first, so a hero found in both places gets the badge of the line-up.
    if (g_Self->kFormation->isInFormation(heroId)) return standingBadge(heroId, EHeroTabType::Battle);
    return g_Self->kHeroHandler->isEntourage(heroId) ? standingBadge(heroId, EHeroTabType::Entourage) : "";
}

void refreshHeroCard(Parts& cell, int templateId, EHeroTabType tab) {
    const auto hero = findOwnedHero(templateId);
    // The cell keeps what it showed before if the hero is no longer owned.
    if (!hero) return;
    // Only the tab of unused heroes marks new ones. There the mark takes the place of the badge,
    // so the two are never seen together.
    const bool isNew = tab == EHeroTabType::UnUse && g_Self->kHeroHandler->isNewHero.contains(templateId);
    auto& card = cell.part<qyHeroCard>("card");
    card.refresh(hero->base);
    card.setBadge(isNew ? "" : standingBadge(templateId, tab));
    cell.setShown("spriteNew", isNew);
    RedDot::on(card).setGrowth(g_Self->kHeroHandler->getHeroNotify(hero->entry));
    RedDot::on(card).setWanted(g_Self->kHeroHandler->hasEmptyPartnerPlace(hero->entry));
    RedDot::on(card).takeTurns("heroes");
}

void refreshHeroFragCard(Parts& cell, int templateId) {
    auto& card = cell.part<qyHeroCard>("card");
    card.refresh(templateId);
    // Stars belong to owned heroes, and this one has no entry to take them from.
    card.setShown("nodeStar", false);
    card.onTap([templateId] { composeOrFind(templateId); });

    const FragEntry held = heldFragments(templateId);
    const int needed = neededFragments(templateId);
    cell.setText("lbCount", outOf(held.Count, needed));
    cell.part<Progress>("progress")
        .setPercent(needed > 0 ? std::min(percentOf(held.Count, needed), kNeverQuiteFull) : 0);
    // The empty name clears a picture left from an earlier filling.
    cell.setPicture("canUp",
                    g_Self->kHeroFragHandler->isEnough(held) ? getLanguageImagePath("canup.png") : "");
}
