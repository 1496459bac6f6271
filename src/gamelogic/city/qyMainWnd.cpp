/*
 * Builds the home screen from four panels and drives them. build adds the panels to their layers,
 * hooks them to game events and hands the layers to the fly-in; after that onSecond passes each
 * tick on to all four. Dimming and lighting both end in showPanels, and onEffectLight starts the
 * fly-in as well. While that runs, isFading holds back the count of settled seconds.
 */
#include "gamelogic/city/qyMainWnd.h"

#include "base/event/qyGameEvent.h"
#include "engine/Preload.h"
#include "gamecore/player/formation/Events.h"
#include "gamecore/player/rank/Events.h"
#include "gamecore/player/task/Events.h"
#include "gamecore/player/welfare/Events.h"
#include "gamecore/qyMemoryManager.h"
#include "gamelogic/city/FlyIn.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/city/qyMainWnd_Scene.h"
#include "gamelogic/common/showLock.h"
#include "gamelogic/home/qyMainMenu.h"
#include "gamelogic/home/qyMainWnd_Info.h"
#include "gamelogic/home/qyMainWnd_Shortcut.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {
constexpr double kPurgeSeconds = 20;
/// By then all of it has come up. Whoever comes home is to find it as they left it.
constexpr int kSecondsToSettle = 3;
}  // namespace

void qyMainWnd::build() {
    mainScene = addNew<qyMainWnd_Scene>(part("mapLayer"));
    mainMenu = addNew<qyMainMenu>(part("mainMenuLayer"));
    mainInfo = addNew<qyMainWnd_Info>(part("headLayer"));
    mainShortcut = addNew<qyMainWnd_Shortcut>(part("shortcutLayer"));

    using namespace qyGameEvent;
    on({Event_Update_BaseInfo, Event_Update_Formation, Event_Office_Ack}, [this] { mainInfo->refresh(); });
    // Runs the menu's tick at once, so that an award shows without waiting for the next second.
    on(Event_TargetTask_Award, [this] { mainMenu->onSecond(); });
    on(Event_Activity_Ack, [this] {
        mainInfo->refresh();
        mainMenu->onSecond();
        mainShortcut->refresh();
    });

    lockWhileClosed(part("btnChat"), EFuncType::Chat);

    flyIn_ = addNew<FlyIn>(*this);
    flyIn_->carry(part("mainMenuLayer"), "02");
    flyIn_->carry(part("headLayer"), "03");
    flyIn_->carry(part("shortcutLayer"), "00");
    // The money panel may be missing, here as in showPanels.
    if (moneyPanel()) flyIn_->carry(*moneyPanel(), "01");
}

/// While the player looks at the city, nobody misses what battles and windows have left behind.
void qyMainWnd::onFrame(double seconds) {
    accumTime_ += seconds;
    if (accumTime_ <= kPurgeSeconds) return;
    // Starts again from zero and drops the overshoot, so the gap between two purges is slightly
    // more than 20 seconds.
    accumTime_ = 0;
    g_MemMgr.freeUnusedMem();
}

void qyMainWnd::onSecond() {
    // The order of the tests matters: the counter rises only in seconds without a visible window
    // or a running fly-in. It is not reset in between, so the three seconds need not be
    // consecutive, and the equality makes the call happen once.
    if (visibleWindows().empty() && !isFading() && ++secondsInSight_ == kSecondsToSettle)
        engine::keepShownPictures();
    mainMenu->onSecond();
    mainShortcut->onSecond();
    mainScene->onSecond();
    mainInfo->onSecond();
}

void qyMainWnd::onDark(bool headPanelShown, bool moneyPanelShown) {
    // The shortcut and menu bars go in either case; the arguments decide only about the head and
    // money panels.
    showPanels(headPanelShown, moneyPanelShown, false);
}

void qyMainWnd::onLight() { showPanels(true, true, true); }

void qyMainWnd::onEffectLight() {
    onLight();
    flyIn_->start();
}

// The pointer is null until build has run, and nothing is fading then.
bool qyMainWnd::isFading() const { return flyIn_ && flyIn_->isActive(); }

void qyMainWnd::showPanels(bool head, bool money, bool bars) {
    setShown("headLayer", head);
    if (moneyPanel()) moneyPanel()->setVisible(money);
    setShown("shortcutLayer", bars);
    setShown("mainMenuLayer", bars);
}

static const RegisterWnd<qyMainWnd> registered(showMain);
