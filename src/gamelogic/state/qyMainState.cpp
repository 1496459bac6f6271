/*
 * Makes the player, the battle system and the main scene, which other code reaches through
 * globals, and takes them away again in onExit. After a return from the background a Standstill
 * holds the stage, and onUpdate does nothing else until one or two seconds have passed.
 */
#include "gamelogic/state/qyMainState.h"

#include "engine/Stage.h"
#include "gamebase/window/FrameClock.h"
#include "gamecore/GameData.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/channel/qyChannelUtil_Login.h"
#include "gamelogic/city/NewFunctionQueue.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/qyPopTip.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "platform/Clock.h"

Standstill::~Standstill() { engine::Stage::instance().setTimeScale(pace_); }

void Standstill::hold() {
    auto& stage = engine::Stage::instance();
    // Keeps the pace noted earlier. With a stage at pace 2, the first call notes 2 and later ones
    // find 0; noting that 0 would leave the stage still after the destructor.
    if (stage.timeScale() == 0) return;
    pace_ = stage.timeScale();  // of a battle, which an answer may have begun meanwhile
    stage.setTimeScale(0);
}

void qyMainState::onEnter() {
    g_Self = std::make_unique<qySelfRole>();
    g_CombatSystem = std::make_unique<qyCombatSystem>();
    g_GameEventMgr->setFollower([](GameEvent event) { g_Guide.checkEvent(event); });
    g_PopTip = createPopTip();
    qyMainScene::create();
    showLoadingWnd();
    engine::Stage::instance().runScene(g_MainScene);
    resetState();
}

void qyMainState::onExit() {
    // Leaving during the wait must give the stage its pace and touches back too.
    resetState();
    g_WsMsgHandler->disconnect();
    g_CombatSystem.reset();
    g_MainScene->free();
    g_MainScene.reset();
    g_Guide = {};
    g_FirstCombat = {};
    std::exchange(g_PopTip, nullptr)->free();
    g_Self.reset();
    g_GameData = {};
}

void qyMainState::onUpdate(double seconds) {
    // Set anew in each frame, which also ends the rest that the state machine began on entering
    // the background.
    g_FrameClock.windowsRest = isWakingUp();
    if (g_FrameClock.windowsRest) return;
    qyChannelUtil_Login::checkSdkLoginStateChange();
    g_Self->update(seconds);
    g_MainScene->step();
    g_Self->part<NewFunctionQueue>().checkNewFunction();
    g_Guide.update(seconds);
}

void qyMainState::onEnterBackground() {
    // Drops a wait that isn't over yet. An old wokeAt_ would otherwise count for the next return
    // and cut its wait short.
    resetState();
    if (!g_Guide.isGuiding()) g_CombatSystem->onEnterBackground();
}

void qyMainState::onEnterForeground() { standstill_.emplace(); }

/// The channel's kit needs a moment after its own screens.
bool qyMainState::isWakingUp() {
    if (!standstill_) return false;
    standstill_->hold();
    const double delayUpdateTm = g_Login->pay_channel == EPayChannelType::samsung ? 2 : 1;
    if (!wokeAt_) wokeAt_ = os_timenow();
    // The frame that ends the wait still rests. With a delay of 1 and wokeAt_ at 10, the frame at
    // 11 resets, and the one after it is the first to update the game.
    if (os_timenow() - *wokeAt_ >= delayUpdateTm) resetState();
    return true;
}

void qyMainState::resetState() {
    standstill_.reset();
    wokeAt_.reset();
}
