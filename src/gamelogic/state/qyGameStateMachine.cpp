/*
 * Runs the game one frame at a time: update measures the time since its previous call, carries out
 * a switch that SetState has put off, then updates the current state and after it the services.
 * Both ways of switching meet in switchTo, which lets the old state leave before the new one
 * enters. Between appDidEnterBackground and appWillEnterForeground update returns at once, so
 * neither states nor services run.
 */
#include "gamelogic/state/qyGameStateMachine.h"

#include "engine/Stage.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/window/FrameClock.h"
#include "gamecore/qyMemoryManager.h"
#include "platform/Clock.h"
#include "platform/Log.h"
#include "platform/Memory.h"

std::unique_ptr<qyGameStateMachine> g_GameStateMachine;

bool isInGameScene() { return g_GameStateMachine && g_GameStateMachine->getCurrStateId() == GameState_Scene; }

qyGameStateMachine::qyGameStateMachine() { g_FrameClock = {}; }

qyGameStateMachine::~qyGameStateMachine() { free(); }

void qyGameStateMachine::free() {
    // After this there is no current state, so a second call, such as the destructor's, leaves
    // nothing twice.
    if (GameState* left = state(current_)) left->onExit();
    current_ = GameState_Invalid;
}

void qyGameStateMachine::RegisterState(GameStateId id, std::unique_ptr<GameState> newState) {
    if (id > GameState_Invalid && id < GameState_Max && newState) states_[id] = std::move(newState);
}

GameState* qyGameStateMachine::state(GameStateId id) const {
    return id > GameState_Invalid && id < GameState_Max ? states_[id].get() : nullptr;
}

void qyGameStateMachine::SetState(GameStateId id) {
    if (id != current_) next_ = id;
}

void qyGameStateMachine::setStateImmediate(GameStateId id) {
    if (id == current_) return;
    if (!state(id)) {
        platform::logError("There is no game state {}", static_cast<int>(id));
        return;
    }
    switchTo(id);
}

void qyGameStateMachine::switchTo(GameStateId id) {
    // Cleared before onExit and onEnter run, so that a SetState made by either of them is kept for
    // the next update.
    next_ = GameState_Invalid;
    if (GameState* left = state(current_)) left->onExit();
    g_Audio.stopLoops();
    platform::returnFreedMemory();
    current_ = id;
    engine::Stage::instance().releaseTouchLocks();
    state(id)->onEnter();
    g_MemMgr.freeUnusedMem();
}

double qyGameStateMachine::getCurTime() const { return g_FrameClock.time; }
bool qyGameStateMachine::isOneSecondPassed() const { return g_FrameClock.isOneSecondPassed; }

void qyGameStateMachine::update() {
    if (inBackground_) return;
    measureFrame();
    if (state(next_)) switchTo(next_);
    const double seconds = g_FrameClock.frameSeconds;
    if (GameState* present = state(current_)) present->onUpdate(seconds);
    for (const Service& service : services_) service(seconds);
}

void qyGameStateMachine::measureFrame() {
    const double now = os_timenow();
    // lastTime_ is still -1 in the first frame, which therefore lasts 0 seconds; at a clock of 500
    // it would otherwise last 501.
    if (lastTime_ < 0) g_FrameClock.time = lastTime_ = now;
    g_FrameClock.advance(now - lastTime_);
    lastTime_ = now;
}

void qyGameStateMachine::appDidEnterBackground() {
    inBackground_ = true;
    g_FrameClock.frameSeconds = 0;
    g_FrameClock.isOneSecondPassed = false;
    g_FrameClock.windowsRest = true;
    platform::logInfo("appDidEnterBackground");
    if (GameState* present = state(current_)) present->onEnterBackground();
    platform::returnFreedMemory();
}

void qyGameStateMachine::appWillEnterForeground() {
    // lastTime_ isn't renewed here: the next measureFrame hands the whole time away to advance.
    inBackground_ = false;
    platform::logInfo("appWillEnterForeground");
    if (GameState* present = state(current_)) present->onEnterForeground();
}
