/*
 * Handles awards that hold heroes the player already has, which `change` alone wouldn't reveal.
 * Draws get a marked list to present, other awards an extra reveal queued before `change`.
 */
#include "gamelogic/net/gainedHeroes.h"

#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/scene/whereabouts.h"
#include "gamelogic/tavern/Openers.h"

std::vector<Award> markOwnedHeroes(std::vector<Award> awards) {
    // Works on a copy and strikes off each new hero at its first award: with 7 new, awards of
    // heroes 7, 7 and 9 are marked false, true, true.
    std::set<int> fresh = g_Self->kDataChange->newHeroes;
    for (Award& award : awards)
        award.bHave = award.awardType == ECommonAwardType::Hero && fresh.erase(award.awardId) == 0;
    return awards;
}

std::vector<Award> changeForShow(const Answer& answer) {
    if (!mayOpenNow(showPubGetTenWnd.wndClass)) return change(answer), std::vector<Award>();
    changeUnshown(answer);
    return markOwnedHeroes(readAwards(answer.data["AwardList"]));
}

int heroAmong(const std::vector<Award>& awards) {
    const auto hero = std::ranges::find(awards, ECommonAwardType::Hero, &Award::awardType);
    return hero == awards.end() ? 0 : hero->awardId;
}

void changeAndReveal(const Answer& answer, int hero) {
    // Has to be asked before `change`, which may add this very hero and make a new one look owned.
    if (g_Self->kHeroHandler->hasHeroByTemplateId(hero))
        g_Self->kDataChange->showWithNext(
            {.awardType = ECommonAwardType::Hero, .awardId = hero, .awardCount = 1, .bHave = true});
    change(answer);
}

AckStep changeWith(std::function<std::vector<Award>(const Answer& answer)> awards) {
    return [awards = std::move(awards)](const Answer& answer) {
        changeAndReveal(answer, heroAmong(awards(answer)));
    };
}
