#include "gamelogic/state/qyMusicState.h"

#include "base/util/qyUtil.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/state/qyGameStateMachine.h"

namespace {

using namespace AudioDefine;

constexpr double kLookEvery = 0.2;

/// One track for the whole battle, and the cheers at its end.
std::string_view fightMusic() {
    const std::string_view playing = g_Audio.currentMusic();
    for (const std::string_view track :
         {BGM_FIGHT_1, BGM_FIGHT_2, BGM_FIGHT_BOSS, BGM_FIGHT_CHEER_WIN, BGM_FIGHT_CHEER_LOSE})
        if (playing == track) return track;
    if (g_FirstCombat.isActive()) return BGM_FIGHT_BOSS;
    constexpr std::string_view kTracks[] = {BGM_FIGHT_1, BGM_FIGHT_2, BGM_FIGHT_BOSS};
    return kTracks[qyUtil::random(0, 2)];
}

std::string_view presentMusic() { return g_Audio.currentMusic(); }

template <const std::string_view& Track>
std::string_view always() {
    return Track;
}

/// The first of these windows that can be seen chooses.
struct Choice {
    std::string_view wndClass;
    std::string_view (*music)();
};
constexpr Choice kChoices[] = {
    {"qyLoadingWnd", always<BGM_LOGIN>},
    {"qyGuideVideoWnd", always<BGM_FIRST_VIDEO>},
    {"qyGuideXianziWnd", always<BGM_CITY>},
    {"qyBarWnd", always<BGM_PUB>},
    {"qyWorld", always<BGM_WORLD>},
    {"qyBalanceWinWnd", always<BGM_FIGHT_BALANCE_WIN>},
    {"qyBalanceLoseWnd", always<BGM_FIGHT_BALANCE_LOSE>},
    {"qyCombatWnd", fightMusic},
    {"qyWarPathWnd", always<BGM_FIGHT_WARPATH>},
    {"qyWarForceWnd", always<BGM_FIGHT_WARPATH>},
    {"qyEmbattleWnd", always<BGM_FIGHT_WARPATH>},
    {"qyFormationWnd", presentMusic},
};

std::string_view sceneMusic() {
    for (const Choice& choice : kChoices)
        if (qyMainScene::isWndVisible(g_MainScene->wnd(choice.wndClass))) return choice.music();
    return BGM_CITY;
}

}  // namespace

void qyMusicState::update(double seconds) {
    accumTime_ += seconds;
    if (accumTime_ < kLookEvery || !g_GameStateMachine) return;
    accumTime_ = 0;
    if (g_GameStateMachine->getCurrStateId() == GameState_Login) g_Audio.playMusic(BGM_LOGIN);
    if (isInGameScene()) g_Audio.playMusic(std::string(sceneMusic()));
}
