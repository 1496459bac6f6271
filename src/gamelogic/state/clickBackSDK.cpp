#include "gamelogic/state/clickBackSDK.h"

#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/state/qyGameStateMachine.h"

namespace {

/// Notices that fly past take neither touches nor the key: it reaches what lies beneath.
qyBaseWnd* uppermost() {
    for (qyBaseWnd* wnd : visibleWindows() | std::views::reverse)
        if (wnd->canBackspace || wnd->isTouchBarrier()) return wnd;
    return nullptr;
}

}  // namespace

void clickBackSDK() {
    if (isInGameScene() && g_Guide.isGuiding()) return g_Bubble.bubbleInfo(texts::FinishTutorialFirst);
    qyBaseWnd* top = uppermost();
    if (!top && isInGameScene() && g_MainScene->isMainVisible()) {
        showExitGameWnd();
        return;
    }
    if (top && top->canBackspace && !top->isFading()) top->onBackspace();
}
