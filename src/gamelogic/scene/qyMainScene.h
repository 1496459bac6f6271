#pragma once
#include "gamelogic/scene/HomeWnd.h"
#include "gamelogic/scene/WndArgs.h"

/// The scene of the game itself: it opens every window, keeps the home screen in step with what lies on it,
/// and frees windows that weren't used for a while.
///
///     g_MainScene->showHeroDetailWnd(hero, list);      // the openers of windows.def
///     if (auto* bag = g_MainScene->wnd<qyBagWnd>()) …  // the window, if it was made
class qyMainScene : public Node, public WindowHost {
public:
    static std::shared_ptr<qyMainScene> create();
    qyMainScene();
    ~qyMainScene() override;

#define WND(opener, type, call, traits)                             \
    template <class... Args>                                        \
    qyBaseWnd* opener(Args&&... args) {                             \
        return open(#opener, WndArgs(std::forward<Args>(args)...)); \
    }
#include "gamelogic/scene/windows.def"
#undef WND

    // Openers that ask before they show.
    /// The window decides whether there is a new function to announce, and shows itself then.
    bool checkShowNewFuncWnd(bool atOnce);
    bool checkShowNewFuncWndImmRecord(int functionId);
    /// False when nobody has anything to say in that round; the battle then goes on.
    bool roundCombatTalk(int enemyWave, int round);
    void finishCombatTalk();

    void hideFormationTip() { hideWnd("qyFormationTipWnd"); }
    void hideCommonTip() { hideWnd("qyTipCommonWnd"); }
    void hideGuideWnd() { hideWnd("qyGuideWnd"); }

    /// Opens by the name of an opener: in-game links and the tutorial know windows by name.
    /// Null when there is no such window yet; the player is told.
    qyBaseWnd* open(std::string_view opener, const WndArgs& args = WndArgs());
    /// Makes a window without showing it.
    qyBaseWnd* prepare(std::string_view wndClass);
    /// What a registered method of a window answers; nothing when the window isn't built yet.
    Value ask(std::string_view wndClass, std::string_view method, const WndArgs& args = WndArgs());
    void hideWnd(std::string_view wndClass);
    void freeWnd(std::string_view wndClass);
    qyBaseWnd* wnd(std::string_view wndClass) const;
    template <class W>
    W* wnd() const {
        for (const auto& [name, made] : windows_) {
            if (auto* found = dynamic_cast<W*>(made.wnd.get())) return found;
        }
        return nullptr;
    }

    /// Shown, drawn and not in the middle of a fade.
    static bool isWndVisible(const qyBaseWnd* wnd);
    bool isMainVisible() const;
    bool isOnlyMainVisible() const { return isMainVisible() && !hasSecondWndVis(); }

    /// The scene's own step of a frame, before the windows have theirs.
    void step();
    /// Takes every window off for good.
    void free();

    // What the windows tell the scene.
    void notifyWndShow(qyBaseWnd& wnd) override;
    void notifyWndHide(qyBaseWnd& wnd) override;
    void onCityCovered() override;
    void onCityUncovered() override;

private:
    struct Made {
        std::shared_ptr<qyBaseWnd> wnd;
        unsigned traits = 0;
    };
    HomeWnd* home() const;
    void checkDarkLight();
    void checkWndVisible();
    void freeLongHidden();

    std::map<std::string, Made, std::less<>> windows_;
};

extern std::shared_ptr<qyMainScene> g_MainScene;
