/*
 * Asks anew about every 0.2 seconds which track suits the screen and hands it to playMusic. The
 * login state has one track; in the game the first visible window of kChoices decides, and the
 * city's track plays if there is none. As the question is repeated all the time, fightMusic and
 * presentMusic look at the track that is playing to be able to stay with it.
 */
#include "gamelogic/state/qyMusicState.h"

#include "base/util/qyUtil.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "gamelogic/tavern/Openers.h"
#include "gamelogic/world/Openers.h"

namespace {

using namespace AudioDefine;

constexpr double kLookEvery = 0.2;

/// One track for the whole battle, and the cheers at its end.
std::string_view fightMusic() {
    // Comes before the random choice, which would otherwise be made again at every look and change
    // the track in the middle of a battle.
    const std::string_view playing = g_Audio.currentMusic();
    for (const std::string_view track :
         {BGM_FIGHT_1, BGM_FIGHT_2, BGM_FIGHT_BOSS, BGM_FIGHT_CHEER_WIN, BGM_FIGHT_CHEER_LOSE})
        if (playing == track) return track;
    if (g_FirstCombat.isActive()) return BGM_FIGHT_BOSS;
    constexpr std::string_view kTracks[] = {BGM_FIGHT_1, BGM_FIGHT_2, BGM_FIGHT_BOSS};
    return kTracks[qyUtil::random(0, 2)];
}

/// A cheer is over by now, and silence would follow.
std::string_view presentMusic() {
    return g_Audio.isMusicPlayedOnce() ? BGM_CITY : std::string_view(g_Audio.currentMusic());
}

// The track is a template argument, so that each row of the table holds a plain function pointer
// of the same type as fightMusic.
template <const std::string_view& Track>
std::string_view always() {
    return Track;
}

/// The first of these windows that can be seen chooses.
struct Choice {
    const WndEntry& wnd;
    std::string_view (*music)();
};
// The order is the precedence. If the result window and the battle are both visible, the result's
// music wins, because its row stands first; a new row belongs above those it should outdo.
constexpr Choice kChoices[] = {
    {showLoadingWnd, always<BGM_LOGIN>},
    {showGuideVideoWnd, always<BGM_FIRST_VIDEO>},
    {showGuideXianziWnd, always<BGM_CITY>},
    {showBarWnd, always<BGM_PUB>},
    {showWorld, always<BGM_WORLD>},
    {showBalanceWin, always<BGM_FIGHT_BALANCE_WIN>},
    {showBalanceLose, always<BGM_FIGHT_BALANCE_LOSE>},
    {showCombat, fightMusic},
    {showWarPath, always<BGM_FIGHT_WARPATH>},
    {showWarForce, always<BGM_FIGHT_WARPATH>},
    {createEmbattleWnd, always<BGM_FIGHT_WARPATH>},
    {showFormationWnd, presentMusic},
};

std::string_view sceneMusic() {
    for (const Choice& choice : kChoices)
        if (qyMainScene::isWndVisible(choice.wnd.wnd())) return choice.music();
    return BGM_CITY;
}

}  // namespace

void qyMusicState::update(double seconds) {
    accumTime_ += seconds;
    if (accumTime_ < kLookEvery || !g_GameStateMachine) return;
    // Back to zero, not less by kLookEvery: a frame of one second leads to one look, not to five
    // in a row.
    accumTime_ = 0;
    if (g_GameStateMachine->getCurrStateId() == GameState_Login) g_Audio.playMusic(BGM_LOGIN);
    if (isInGameScene()) g_Audio.playMusic(std::string(sceneMusic()));
}
