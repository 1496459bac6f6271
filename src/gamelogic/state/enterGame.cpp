#include "gamelogic/state/enterGame.h"

#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/scene/qyMainScene.h"

void enterGame() {
    g_Self->onAfterEnterGame();
    if (g_GameData.BaseInfo.RoleName.empty())
        g_MainScene->showRoleCreateWnd();
    else
        g_MainScene->showMain();
    g_WsMsgHandler->WS_Login_GameComplete_Req();
    g_WsMsgHandler->WS_Rank_Arena_Req(true);
}
