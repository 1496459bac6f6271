/*
 * Opens the windows for new functions and a new god, whose id is zeroed on reading and so shown
 * once.
 */
#include "gamelogic/result/announceNews.h"

#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/scene/qyMainScene.h"

void announceNews(bool isNewLevel) {
    g_MainScene->checkShowNewFuncWnd(isNewLevel);
    if (const int god = std::exchange(g_Self->kGodHandler->getnewGodId, 0)) showNewGodWnd(god);
}
