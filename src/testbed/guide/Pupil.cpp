/*
 * Plays the game by looking at the screen and making one decision per poll. `playUntil` polls,
 * `act` follows the finger if there is one, and otherwise picks a task in the city or deals with
 * the topmost window. Two fields carry over between decisions: whether the pupil is on its way
 * back to the city, and how long it has waited for a finger. Since nothing else is remembered,
 * each step has to cope with a window that has changed or is closing.
 */
#include "testbed/guide/Pupil.h"

#include "engine/Stage.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/task/qyDailyHandler.h"
#include "gamecore/player/task/qyTaskHandler.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/scene/qyMainScene.h"
#include "tables/campaign/levelId.h"

namespace {

constexpr double kPause = 0.3;
/// So many pauses without a finger, and the pupil leaves the window.
constexpr int kPatience = 20;

// Five fighters are a full line-up. With fewer, there must also be an idle hero, or the pupil
// would open the line-up again and again for nothing.
bool canFieldMore() {
    const auto fighters = g_Self->kHeroHandler->getWorkHeros().size();
    return fighters < 5 && !g_Self->kHeroHandler->getNoUseHeros().empty();
}

// The middle decides, because that is where the tap goes: a control that is only half scrolled
// into view may be visible and still be out of reach.
bool isOnScreen(const Node& node) {
    const Vec2 place = Traveller::middleOf(node);
    return node.isVisibleInTree() && engine::Rect{{}, engine::Stage::instance().frameSize()}.contains(place);
}

}  // namespace

void Pupil::playUntil(std::string_view what, const std::function<bool()>& holds, double seconds) {
    player_.waitFor(
        what,
        [&] {
            if (holds()) return true;
            // While touches are locked the pupil does nothing, but the condition is still checked
            // at every poll.
            if (!engine::Stage::instance().touchesLocked()) act();
            return false;
        },
        seconds);
}

void Pupil::act() {
    if (!followFinger()) visibleWindows().empty() ? chooseTask() : deal(*visibleWindows().back());
    player_.rest(kPause);
}

bool Pupil::followFinger() {
    const Node* finger = player_.find("btnFunc");
    if (!finger) return false;
    // A finger ends the waiting, so the patience in `deal` starts afresh.
    waits_ = 0;
    player_.tapAt(player_.middleOf(*finger));
    return true;
}

void Pupil::chooseTask() {
    // No window is open, so the city is reached. This is the only place that ends the way home.
    isOnTheWayHome_ = false;
    const bool hasAwards = g_Self->kDailyHandler->hasFinishDaily() || g_Self->kTaskHandler->hasFinishTask();
    tapOneOf(*g_MainScene->wnd("qyMainWnd"), {hasAwards ? "menuTask" : "btnFight"});
}

/// Goes on with the task, or leaves the window.
void Pupil::deal(qyBaseWnd& wnd) {
    // Compares the window itself with the one registered under that class name. The order of the
    // checks below matters, as the first one that fits ends the decision.
    const auto is = [&wnd](std::string_view wndClass) { return &wnd == g_MainScene->wnd(wndClass); };
    const int level = g_Self->kWarPathHandler->levelMode(ELevelType::Normal).curLevelId;
    const std::string chapter = fmt::format("chapter.{}", chapterOf(level));
    const std::string place = fmt::format("level.{}", numberInChapter(level));
    if (is("qyGuideWnd")) return;  // it shows something
    if (is("qyCombatWnd")) return fight(wnd);
    if (is("qyTaskWnd")) return claimAward(wnd);
    if (is("qyFormationWnd")) return placeHeroes(wnd);
    // Goes on to the start button below when the line-up is full, nobody is idle or the button
    // can't be seen.
    if (is("qyEmbattleWnd") && canFieldMore() && tapOneOf(wnd, {"btnFormation"})) return;
    // After each battle there may be something new in the city.
    isOnTheWayHome_ |= is("qyBalanceWinWnd") || is("qyBalanceLoseWnd");
    if (isOnTheWayHome_ && tapOneOf(wnd, {"btnReturn", "btnClose"})) return;
    // A chapter closes onto the map, whose button is still on its way in.
    if (isOnTheWayHome_ && is("qyWarPathWnd")) return;
    // One list serves the map, the chapter and the windows before a battle, since names that
    // aren't on the screen are skipped. Each poll thus gets one step further.
    if (!g_Guide.isGuiding() && tapOneOf(wnd, {chapter, place, "btnAttack", "btnStart"})) return;
    // While a guide runs, a window with a close button is left alone for 19 polls; at the 20th,
    // `waits_ % kPatience` is 0 and the window is closed. With pauses of 0.3 seconds that is about
    // 6 seconds.
    const bool isSeen = tapOneOf(wnd, {"btnNext", "btnTalk", "btnGoOn", "btnCreate", "btnYes"}) ||
                        (g_Guide.isGuiding() && wnd.root().find("btnClose") &&
                         ++waits_ % kPatience != 0) ||  // the finger will lead on
                        tapOneOf(wnd, {"btnClose", "btnTouch"});
    // Nothing known could be tapped, but the window blocks what lies behind it, so a tap near the
    // corner tries to dismiss it.
    if (!isSeen && wnd.isTouchBarrier()) player_.tapAt({20, 20});
}

void Pupil::placeHeroes(const qyBaseWnd& lineUp) {
    if (!g_Guide.isGuiding()) {
        tapOneOf(lineUp, {canFieldMore() ? "btnAutoFormation" : "btnClose"});
        return;
    }
    // As the finger has shown it: who isn't placed yet goes into the middle, and the next one beside it.
    int idle = 0;
    const int heroes = player_.countRows("heroList");
    while (idle < heroes && player_.row(idle, "heroList").find("markWorking")->isVisible()) ++idle;
    if (idle == heroes) return;  // the finger leads on
    // Slot 5 is the middle. Once somebody stands there the next hero goes to slot 2, so two polls
    // place two heroes.
    const bool isMiddleFree = g_Self->kFormation->at(5) == 0;
    player_.drag(player_.middleOf(player_.row(idle, "heroList")),
                 player_.middleOf(*lineUp.root().find(isMiddleFree ? "slot.5" : "slot.2")));
}

/// Unleashes whoever is ready for it.
void Pupil::fight(const qyBaseWnd& battle) {
    // One call for each name, because `tapOneOf` stops at its first tap and would otherwise never
    // get past the first hero who is ready.
    for (const auto* ready : {"hero.1", "hero.2", "hero.3", "hero.4", "hero.5", "btnLegend"})
        tapOneOf(battle, {ready});
}

void Pupil::claimAward(const qyBaseWnd& tasks) {
    const bool isDaily = g_Self->kDailyHandler->hasFinishDaily();
    if (!isDaily && !g_Self->kTaskHandler->hasFinishTask()) {
        tapOneOf(tasks, {"btnClose"});  // a lesson may be closing it already
        return;
    }
    const Node& tab = *tasks.root().find(isDaily ? "tab1" : "tab2");
    player_.tapAt(player_.middleOf(tab));
    player_.rest(kPause);
    // The window may have closed during the pause. Its rows must not be searched then, so the next
    // poll decides anew.
    if (visibleWindows().empty() || visibleWindows().back() != &tasks) return;
    const auto* first = dynamic_cast<const Control*>(player_.find("list/btnGetAward"));
    // On the daily tab a glowing chest goes before the rows; on the other tab the first row does.
    if (first && !(isDaily && player_.find("spriteEffect")))
        player_.tapRow(0, "btnGetAward");
    else if (const Node* chest = player_.find("spriteEffect"))
        player_.tapAt(player_.middleOf(*chest));
}

bool Pupil::tapOneOf(const qyBaseWnd& wnd, std::initializer_list<std::string_view> controls) {
    for (const std::string_view name : controls) {
        const Node* control = wnd.root().find(name);
        if (!control || !isOnScreen(*control)) continue;
        player_.tapAt(player_.middleOf(*control));
        return true;
    }
    return false;
}
