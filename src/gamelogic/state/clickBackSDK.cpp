#include "gamelogic/state/clickBackSDK.h"

#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/state/qyGameStateMachine.h"

void clickBackSDK() {
    if (isInGameScene() && g_MainScene->isOnlyMainVisible()) {
        g_MainScene->showExitGameWnd();
        return;
    }
    if (visibleWindows().empty()) return;
    qyBaseWnd& top = *visibleWindows().back();
    if (top.canBackspace && !top.isFading()) top.onBackspace();
}
