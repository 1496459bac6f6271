#include "gamelogic/scene/whereabouts.h"

#include "gamebase/window/qyBaseWnd.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/scene/qyMainScene.h"

namespace {

/// Gains show wherever the player is.
constexpr std::string_view kComeByThemselves[] = {"qyAwardWnd", "qyAwardMuchWnd", "qyPubGetHeroWnd",
                                                  "qyPubGetNewHeroWnd", "qyFightPowerUpWnd"};

/// The number of each window's last opening.
std::map<std::string, int, std::less<>>& openings() {
    static std::map<std::string, int, std::less<>> numbers;
    return numbers;
}

bool isUp(std::string_view wndClass) {
    const qyBaseWnd* wnd = g_MainScene ? g_MainScene->wnd(wndClass) : nullptr;
    return wnd && wnd->isShow();
}

Value openWnds() {
    Value open = Value::record();
    for (const auto& [wndClass, number] : openings())
        if (isUp(wndClass)) open.set(wndClass, number);
    return open;
}

bool isFighting() { return g_CombatSystem && g_CombatSystem->isFighting(); }

}  // namespace

Value wherePlayerIs() {
    Value place = Value::record({{"windows", openWnds()}, {"isFighting", isFighting()}});
    if (g_CombatSystem)
        place.set("scene", g_CombatSystem->combatSceneId).set("talk", g_CombatSystem->combatTalkId);
    return place;
}

void noteOpening(std::string_view wndClass) {
    static int count = 0;
    if (!isUp(wndClass)) openings()[std::string(wndClass)] = ++count;
}

bool mayOpenNow(std::string_view wndClass) {
    if (!isAnswerToQuestion()) return true;
    if (isFighting() && !askedFrom()["isFighting"].truth()) return false;
    if (!isAnswerLate() || std::ranges::count(kComeByThemselves, wndClass)) return true;
    const Value now = openWnds(), then = askedFrom()["windows"];
    const bool isElsewhere = std::ranges::any_of(now.members(), [&](const auto& wnd) {
        return wnd.first != wndClass && !std::ranges::count(kComeByThemselves, wnd.first) &&
               !(wnd.second == then[wnd.first]);
    });
    return !isElsewhere && now[wndClass] == then[wndClass];
}

bool isAsWhenAsked(std::string_view wndClass) {
    return !isAnswerLate() || openWnds()[wndClass] == askedFrom()["windows"][wndClass];
}

bool wasAskedIn(std::string_view wndClass) {
    const Value& opening = askedFrom()["windows"][wndClass];
    return !opening.isNothing() && openWnds()[wndClass] == opening;
}
