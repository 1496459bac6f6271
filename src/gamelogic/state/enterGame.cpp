#include "gamelogic/state/enterGame.h"

#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/chat/qyBroadcast.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/home/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/login/Messages.h"
#include "protocol/rank/Messages.h"

namespace {

/// Up to this level the tutorial meets the player at the gate, and goes on with what they haven't done yet.
constexpr int kLastGuidedLevel = 4;

void enterCity() {
    g_Broadcast->clear();
    showMain();
    g_MainScene->prepare(showHeroListWnd);  // slow to make, and soon asked for
    if (g_Self->getLevel() <= kLastGuidedLevel)
        g_Guide.execGuide(GUIDE_STEP_FRISTIN);
    else
        showSubjectWnd();
}

}  // namespace

void enterGame() {
    g_Audio.preloadBattleSounds();
    g_Self->onAfterEnterGame();
    if (g_Self->getName().empty())
        g_Guide.execGuide(GUIDE_STEP_STORY);
    else
        enterCity();
    ask::WS_Login_GameComplete_Req();
    ask::WS_Rank_Arena_Req(true);
}
