#include "gamelogic/state/enterGame.h"

#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/chat/qyBroadcast.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/guide/qyGuide.h"
#include "gamelogic/home/Openers.h"
#include "gamelogic/scene/qyMainScene.h"

namespace {

/// The tutorial meets beginners at the gate, by their level.
constexpr GuideStepId kGuidesOfLevels[] = {GUIDE_STEP_FRISTIN, GUIDE_STEP_LEVEL002, GUIDE_STEP_LEVEL003,
                                           GUIDE_STEP_LEVEL004};

void enterCity() {
    g_Broadcast->clear();
    showMain();
    g_MainScene->prepare("qyHeroListWnd");  // slow to make, and soon asked for
    const int level = g_Self->getLevel();
    if (level >= 1 && level <= static_cast<int>(std::size(kGuidesOfLevels)))
        g_Guide.execGuide(kGuidesOfLevels[level - 1]);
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
    g_WsMsgHandler->WS_Login_GameComplete_Req();
    g_WsMsgHandler->WS_Rank_Arena_Req(true);
}
