/*
 * Tells whether the player is still where a request was made. Each opening of a window takes a
 * number from one running count, and wherePlayerIs packs the numbers of those that are up. When an
 * answer is in hand, askedFrom gives the pack noted with its request, and the checks compare it
 * with the present one: a different number means the window was closed and opened again.
 */
#include "gamelogic/scene/whereabouts.h"

#include "battle/Battle.h"
#include "gamebase/window/qyBaseWnd.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/tavern/Openers.h"

namespace {

/// Gains show wherever the player is.
constexpr std::string_view kComeByThemselves[] = {showAwardWnd.wndClass,       showAwardMuchWnd.wndClass,
                                                  showPubGetHeroWnd.wndClass,  showPubGetNewHeroWnd.wndClass,
                                                  showPubGetItemWnd.wndClass,  showPubGetTenWnd.wndClass,
                                                  showFightPowerUpWnd.wndClass};

struct Opening {
    int number;
    int answer;  ///< the one that was in hand
};
/// The last one of each window.
std::map<std::string, Opening, std::less<>>& openings() {
    static std::map<std::string, Opening, std::less<>> last;
    return last;
}

bool isUp(std::string_view wndClass) {
    const qyBaseWnd* wnd = g_MainScene ? g_MainScene->wnd(wndClass) : nullptr;
    return wnd && wnd->isShow();
}

Value openWnds() {
    Value open = Value::record();
    // Entries stay in openings() after their window closes, so isUp has to sift them out.
    for (const auto& [wndClass, opening] : openings())
        if (isUp(wndClass)) open.set(wndClass, opening.number);
    return open;
}

bool isFighting() { return g_CombatSystem && g_CombatSystem->isFighting(); }

}  // namespace

bool isInFight() { return isFighting() && !g_CombatSystem->battle()->isFinished(); }

Value wherePlayerIs() {
    Value place = Value::record({{"windows", openWnds()}, {"isFighting", isFighting()}});
    if (g_CombatSystem)
        place.set("scene", g_CombatSystem->combatSceneId).set("talk", g_CombatSystem->combatTalkId);
    return place;
}

void noteOpening(std::string_view wndClass) {
    static int count = 0;
    // Has to be called before the window shows, or it would count as already up and get no number.
    // Opening one that is up keeps its number: 4 stays 4, but after a close it gets a higher one.
    if (!isUp(wndClass)) openings()[std::string(wndClass)] = {++count, numberOfAnswer()};
}

bool mayOpenNow(std::string_view wndClass) {
    if (askedFrom().isNothing() || wndClass == showCombat.wndClass) return true;
    // Applies to answers that aren't late as well.
    if (isFighting() && !askedFrom()["isFighting"].truth()) return false;
    if (!isAnswerLate() || std::ranges::count(kComeByThemselves, wndClass)) return true;
    const Value now = openWnds(), then = askedFrom()["windows"];
    const auto isAsThen = [&](std::string_view name) {
        const auto last = openings().find(name);
        const bool isFromThisAnswer = last != openings().end() && last->second.answer == numberOfAnswer();
        // What this very answer opened is no obstacle to its next window. Otherwise the numbers
        // must match: a window noted as 4 that is now 7 was reopened by the player, and the answer
        // is refused.
        return isFromThisAnswer || now[name] == then[name];
    };
    return isAsThen(wndClass) && std::ranges::all_of(now.members(), [&](const auto& wnd) {
               return std::ranges::count(kComeByThemselves, wnd.first) || isAsThen(wnd.first);
           });
}

bool isAsWhenAsked(const WndEntry& wnd) {
    return !isAnswerLate() || openWnds()[wnd.wndClass] == askedFrom()["windows"][wnd.wndClass];
}

bool wasAskedIn(const WndEntry& wnd) {
    const Value& opening = askedFrom()["windows"][wnd.wndClass];
    // Unlike isAsWhenAsked, this compares even when the answer isn't late.
    return !opening.isNothing() && openWnds()[wnd.wndClass] == opening;
}
