#include "gamelogic/state/clickBackSDK.h"

#include "gamebase/widget/qyBubble.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/state/qyGameStateMachine.h"

void clickBackSDK() {
    constexpr int kFinishTheGuideFirst = 10274;
    if (isInGameScene() && g_Guide.isGuiding()) return g_Bubble.bubbleInfo(kFinishTheGuideFirst);
    if (isInGameScene() && g_MainScene->isOnlyMainVisible()) {
        showExitGameWnd();
        return;
    }
    if (visibleWindows().empty()) return;
    qyBaseWnd& top = *visibleWindows().back();
    if (top.canBackspace && !top.isFading()) top.onBackspace();
}
