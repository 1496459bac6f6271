#pragma once
#include "gamelogic/scene/HomeWnd.h"
#include "gamelogic/scene/WndScene.h"

/// The scene of the game itself: it keeps the home screen in step with what lies on it, and frees windows
/// that weren't used for a while.
class qyMainScene : public WndScene {
public:
    static std::shared_ptr<qyMainScene> create();

    // Openers that ask before they show.
    /// Celebrates the player's new level, if there is one.
    bool checkShowLevelUpWnd();
    /// The window decides whether there is a new function to announce, and shows itself then.
    bool checkShowNewFuncWnd(bool atOnce);
    bool checkShowNewFuncWndImmRecord(int functionId);

    void hideCommonTip();

    bool isMainVisible() const;
    bool isOnlyMainVisible() const { return isMainVisible() && !hasSecondWndVis(); }

    /// The scene's own step of a frame, before the windows have theirs.
    void step();

    // What the windows tell the scene.
    void notifyWndShow(qyBaseWnd& wnd) override;
    void notifyWndHide(qyBaseWnd& wnd) override;
    void onCityCovered() override;
    void onCityUncovered() override;

private:
    HomeWnd* home() const;
    void checkDarkLight();
    void checkMoneyBars();
    void checkWndVisible();
    void freeLongHidden();
};

extern std::shared_ptr<qyMainScene> g_MainScene;
