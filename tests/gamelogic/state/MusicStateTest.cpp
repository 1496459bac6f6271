/*
 * Checks which track plays as game states change and windows open and close. Light window classes
 * take the place of three real ones, and empty states replace the real login and scene, so that
 * only the choice of music is at work. The track is read after an update of the music state, and
 * at the end the real classes and the globals are put back for other tests.
 */
#include "gamebase/audio/qyAudioSystem.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/WndCatalogue.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "gamelogic/state/qyMusicState.h"
#include "tests/gamebase/GameFixture.h"

namespace {

using namespace AudioDefine;

struct AnyWnd : qyBaseWnd {
    AnyWnd() : qyBaseWnd("login/exitgame") {}
    void refresh() {}
    void refreshResultData(bool) {}
};

struct AnyState : GameState {
    void onEnter() override {}
    void onExit() override {}
};

TEST_F(GameTest, MusicFollowsTheWindowsAndABattleKeepsItsTrack) {
    const std::vector<std::string> names = {"qyFormationWnd", "qyCombatWnd", "qyBalanceWinWnd"};
    std::vector<WndClass> real;
    // Exchanging with an empty class takes the real one out and returns it, to be put back under
    // the same name at the end.
    for (const std::string& name : names) real.push_back(exchangeWndClass(name, {}));
    const RegisterWnd<AnyWnd> formation(showFormationWnd), combat(showCombat), victory(showBalanceWin);
    g_GameStateMachine = std::make_unique<qyGameStateMachine>();
    for (const GameStateId id : {GameState_Login, GameState_Scene})
        g_GameStateMachine->RegisterState(id, std::make_unique<AnyState>());
    const auto mainScene = qyMainScene::create();
    stage.runScene(mainScene);

    qyMusicState music;
    const auto track = [&] {
        // 0.2 seconds are enough for a new look at the windows, while the 0.1 used once below is
        // not.
        music.update(0.2);
        return g_Audio.currentMusic();
    };
    g_GameStateMachine->setStateImmediate(GameState_Login);
    EXPECT_EQ(track(), BGM_LOGIN);
    g_GameStateMachine->setStateImmediate(GameState_Scene);
    music.update(0.1);
    EXPECT_EQ(g_Audio.currentMusic(), BGM_LOGIN) << "looks around only now and then";
    EXPECT_EQ(track(), BGM_CITY);
    showFormationWnd();
    EXPECT_EQ(track(), BGM_CITY);
    showCombat();
    const std::string fight = track();
    EXPECT_TRUE(fight.starts_with("audio/music/fight_")) << fight;
    // A fight track must stay the same however often the music is updated during the battle.
    for (int look = 0; look < 20; ++look) EXPECT_EQ(track(), fight);
    // Music started from elsewhere during the battle is left playing until the victory window
    // opens.
    g_Audio.playMusic(BGM_FIGHT_CHEER_WIN);
    EXPECT_EQ(track(), BGM_FIGHT_CHEER_WIN);
    showBalanceWin();
    EXPECT_EQ(track(), BGM_FIGHT_BALANCE_WIN);
    showBalanceWin.hide();
    showCombat.hide();
    EXPECT_EQ(track(), BGM_CITY) << "the formation window doesn't keep a track that is over";

    mainScene->free();
    g_MainScene.reset();
    g_GameStateMachine.reset();
    for (std::size_t i = 0; i < names.size(); ++i) exchangeWndClass(names[i], real[i]);
}

}  // namespace
