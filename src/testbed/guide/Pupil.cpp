#include "testbed/guide/Pupil.h"

#include "engine/Stage.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/scene/qyMainScene.h"

namespace {

constexpr double kPause = 0.3;
constexpr int kLevelsInChapterId = 10000;

bool canFieldMore() {
    const auto fighters = g_Self->kHeroHandler->getWorkHeros().size();
    return fighters < 5 && !g_Self->kHeroHandler->getNoUseHeros().empty();
}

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
            if (!engine::Stage::instance().touchesLocked()) act();
            return false;
        },
        seconds);
}

void Pupil::act() {
    if (followFinger() || placeHero()) return;
    if (visibleWindows().empty()) return doTask();
    leave(*visibleWindows().back());
}

bool Pupil::followFinger() {
    const Node* finger = player_.find("btnFunc");
    if (!finger) return false;
    player_.tapAt(player_.middleOf(*finger));
    player_.rest(kPause);
    return true;
}

/// As the finger has shown it.
bool Pupil::placeHero() {
    if (visibleWindows().empty() || visibleWindows().back() != g_MainScene->wnd("qyFormationWnd"))
        return false;
    if (g_Self->kHeroHandler->getWorkHeros().size() > 1) return false;
    player_.drag(player_.middleOf(player_.row(0, "heroList")),
                 player_.middleOf(player_.waitForControl("slot.5")));
    player_.rest(kPause);
    return true;
}

void Pupil::leave(qyBaseWnd& wnd) {
    if (&wnd == g_MainScene->wnd("qyCombatWnd")) return fight(wnd);
    const bool onlyShows = &wnd == g_MainScene->wnd("qyGuideWnd") || !wnd.isTouchBarrier();
    if (onlyShows) return player_.rest(kPause);
    if (!tapOneOf(wnd, {"btnNext", "btnReturn", "btnTalk", "btnGoOn", "btnTouch", "btnClose"}))
        player_.tapAt({20, 20});
    player_.rest(kPause);
}

/// Unleashes whoever is ready for it.
void Pupil::fight(const qyBaseWnd& battle) {
    for (const Node* card :
         {battle.root().find("hero.1"), battle.root().find("hero.2"), battle.root().find("hero.3"),
          battle.root().find("hero.4"), battle.root().find("hero.5"), battle.root().find("btnLegend")})
        if (card && isOnScreen(*card)) player_.tapAt(player_.middleOf(*card));
    player_.rest(kPause);
}

void Pupil::doTask() {
    if (g_Self->kRedPointHandler->hasRedPoint(ERedPointType::Task)) return claimAwards();
    const int level = g_Self->kWarPathHandler->levelMode(ELevelType::Normal).curLevelId;
    player_.tap("btnFight");
    player_.tap(fmt::format("chapter.{}", level / kLevelsInChapterId));
    player_.tap(fmt::format("level.{}", level % kLevelsInChapterId));
    player_.tap("btnAttack");
    player_.waitForWindow("qyEmbattleWnd");
    if (canFieldMore()) player_.tapEach({"btnFormation", "btnAutoFormation", "btnClose"});
    player_.tap("btnStart");
    player_.rest(1);
}

void Pupil::claimAwards() {
    player_.tap("menuTask");
    player_.waitForWindow("qyTaskWnd");
    const auto closeGains = [&] {
        player_.rest(1);
        while (visibleWindows().back() != g_MainScene->wnd("qyTaskWnd")) act();
    };
    for (const std::string_view tab : {"tab1", "tab2"}) {
        player_.tap(tab);
        player_.rest(kPause);
        for (int claimed = 0; claimed < 20; ++claimed) {
            const auto* button = dynamic_cast<const Control*>(player_.find("list/btnGetAward"));
            if (!button || !button->isEnabled()) break;
            player_.tapRow(0, "btnGetAward");
            closeGains();
        }
        while (const Node* shining = player_.find("spriteEffect")) {
            player_.tapAt(player_.middleOf(*shining));
            closeGains();
        }
    }
    player_.tap("btnClose");
    player_.rest(1);
}

bool Pupil::tapOneOf(const Node& where, std::initializer_list<std::string_view> controls) {
    for (const std::string_view name : controls) {
        const Node* control = where.find(name);
        if (!control || !isOnScreen(*control)) continue;
        player_.tapAt(player_.middleOf(*control));
        return true;
    }
    return false;
}
