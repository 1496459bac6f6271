#include "gamelogic/net/gainedHeroes.h"

#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/tavern/Openers.h"

namespace {

void markOwned(Award& award) {
    award.bHave =
        award.awardType == ECommonAwardType::Hero && g_Self->kHeroHandler->hasHeroByTemplateId(award.awardId);
}

}  // namespace

std::vector<Award> readDrawnAwards(const Value& written) {
    std::vector<Award> awards = readAwards(written);
    std::ranges::for_each(awards, markOwned);
    return awards;
}

int heroAmong(const std::vector<Award>& awards) {
    const auto hero = std::ranges::find(awards, ECommonAwardType::Hero, &Award::awardType);
    return hero == awards.end() ? 0 : hero->awardId;
}

void changeAfterReveal(const Answer& answer, int& claimedHero) {
    Award hero{ECommonAwardType::Hero, std::exchange(claimedHero, 0), 1};
    if (hero.awardId <= 0) return change(answer);
    markOwned(hero);
    const std::function<void()> release =
        [held = std::weak_ptr(g_Self->kDataChange->holdBack(answer.msg, true))] {
            if (g_Self && !held.expired()) g_Self->kDataChange->releaseHeld();
        };
    if (!showPubGetHeroWnd(hero, release, false)) release();
}
