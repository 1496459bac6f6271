/*
 * Puts up a fresh scene for the login windows, held in g_LoginScene until onExit frees it. The
 * login window itself is opened by the callback that offerSoundCopy gets. Once a second onUpdate
 * looks for a sign-in error and keeps a hidden account window counting; a second after entering it
 * tells a kicked player so.
 */
#include "gamelogic/state/qyLoginState.h"

#include "engine/Preload.h"
#include "engine/Stage.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/FrameClock.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/login/cityPictures.h"
#include "gamelogic/login/ownSaves.h"
#include "gamelogic/login/qyAccountWnd.h"
#include "gamelogic/login/qyLoginScene.h"
#include "gamelogic/net/qyHttpMsgHandler.h"
#include "gamelogic/scene/whiteFade.h"
#include "protocol/ErrorCode.h"

std::shared_ptr<WndScene> g_LoginScene;

namespace {

constexpr double kUntilKickNotice = 1;

/// What went wrong in the channel's own sign-in.
void showSignInError() {
    const std::string error = g_GlobalUtil->getStringValueByKey("LOGIN_ERROR");
    if (error.empty()) return;
    // Taken away at once, or the same error would be told again every second.
    g_GlobalUtil->delStringValueByKey("LOGIN_ERROR");
    g_Bubble.bubbleInfo(error);
}

/// Who closes the account window to wait for an SMS doesn't have to wait longer for it.
void countDownWhileHidden() {
    auto* accounts = g_LoginScene->wnd<qyAccountWnd>();
    if (accounts && !accounts->isShow()) accounts->onSecond();
}

}  // namespace

void qyLoginState::onEnter() {
    g_LoginScene = make<WndScene>();
    engine::Stage::instance().runScene(g_LoginScene);
    fadeFromWhite(*g_LoginScene);
    untilKickNotice_ = kUntilKickNotice;
    offerSoundCopy([] { showLogin(); });
    // They are painted while the player signs in.
    for (const std::string& path : cityPictures()) engine::keepPicture(path);
}

void qyLoginState::onExit() {
    g_HttpMsgHandler->forget();
    // The global is already null while free runs.
    std::exchange(g_LoginScene, nullptr)->free();
}

void qyLoginState::onUpdate(double seconds) {
    if (g_FrameClock.isOneSecondPassed) {
        showSignInError();
        countDownWhileHidden();
    }
    // Makes the notice a single one: with frames of 0.4 seconds the rest goes 0.6, 0.2, -0.2, the
    // third frame tells it, and later ones stop here.
    if (untilKickNotice_ <= 0) return;
    untilKickNotice_ -= seconds;
    if (untilKickNotice_ <= 0 && g_Login->lastErrorCode == static_cast<int>(EErrorCode::UserKicked))
        g_Bubble.bubbleInfo(13139);
}
