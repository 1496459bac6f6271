#include "gamelogic/state/clickBackSDK.h"

#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/state/qyGameStateMachine.h"

namespace {

/// Notices that fly past take neither touches nor the key: it reaches what lies beneath. Nor does the
/// tutorial's finger.
qyBaseWnd* uppermost() {
    for (qyBaseWnd* wnd : visibleWindows() | std::views::reverse)
        if (wnd != showGuideWnd.wnd() && (wnd->canBackspace || wnd->isTouchBarrier())) return wnd;
    return nullptr;
}

}  // namespace

void clickBackSDK() {
    // A question can be taken back at any time.
    if (isInGameScene() && g_Guide.isGuiding() && !g_MessageBox.isAsking())
        return g_Bubble.bubbleInfo(texts::FinishTutorialFirst);
    qyBaseWnd* top = uppermost();
    if (!top && isInGameScene() && g_MainScene->isMainVisible()) {
        showExitGameWnd();
        return;
    }
    if (top && top->canBackspace && !top->isFading()) top->onBackspace();
}
