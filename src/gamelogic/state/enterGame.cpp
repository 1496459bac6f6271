#include "gamelogic/state/enterGame.h"

#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/home/Openers.h"
#include "gamelogic/role/Openers.h"
#include "gamelogic/scene/qyMainScene.h"

namespace {

/// Up to this level the tutorial meets the player at the gate.
constexpr int kLastGuidedLevel = 4;

void enterCity() {
    showMain();
    g_MainScene->prepare("qyHeroListWnd");  // slow to make, and soon asked for
    if (g_Self->getLevel() > kLastGuidedLevel) showSubjectWnd();
}

}  // namespace

void enterGame() {
    g_Audio.preloadBattleSounds();
    g_Self->onAfterEnterGame();
    // Without that window a nameless player would stand before an empty screen.
    const bool createsRole = g_Self->getName().empty() && showRoleCreateWnd();
    if (!createsRole) enterCity();
    g_WsMsgHandler->WS_Login_GameComplete_Req();
    g_WsMsgHandler->WS_Rank_Arena_Req(true);
}
