#pragma once
#include "gamebase/window/qyBaseWnd.h"

/// A scene that opens windows, each made when it is first asked for and kept for the next time.
///
///     scene->showHeroDetailWnd(hero, list);      // the openers of windows.def
///     if (auto* bag = scene->wnd<qyBagWnd>()) …  // the window, if it was made
class WndScene : public Node, public WindowHost {
public:
    WndScene();
    ~WndScene() override;

#define WND(opener, type, call, traits)                             \
    template <class... Args>                                        \
    qyBaseWnd* opener(Args&&... args) {                             \
        return open(#opener, WndArgs(std::forward<Args>(args)...)); \
    }
#include "gamelogic/scene/windows.def"
#undef WND

    /// Opens by the name of an opener: in-game links and the tutorial know windows by name.
    /// Null when there is no such window yet; the player is told, unless it is a mere notice.
    qyBaseWnd* open(std::string_view opener, const WndArgs& args = WndArgs()) override;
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
    /// Takes every window off for good.
    void free();

    // What the layouts of windows ask for.
    std::shared_ptr<MoneyBar> makeMoneyBar(qyBaseWnd& wnd) override;
    void openRules(std::string_view rule) override;
    void openChat() override;
    bool hasNewChat() const override;

protected:
    /// What windows.def says of windows.
    enum Trait : unsigned {
        Plain = 0,
        Modal = 1 << 0,
        Back = 1 << 1,
        Fade = 1 << 2,
        Transition = 1 << 3,
        RefreshFirst = 1 << 4,
        Reshown = 1 << 5,
        Rebuilt = 1 << 6,
        Free30 = 1 << 7,
        Covers = 1 << 8,
        Notice = 1 << 9,
        Refreshed = 1 << 10,
        PerSubject = 1 << 11,
        FadeOptional = 1 << 12
    };
    struct Made {
        std::shared_ptr<qyBaseWnd> wnd;
        unsigned traits = 0;
        Value subject{};  ///< the first argument of its last opening
    };
    /// The window is there, and about to be shown.
    virtual void onOpening(std::string_view /*opener*/) {}

    std::map<std::string, Made, std::less<>> windows_;

private:
    struct Opener;
    static const std::unordered_map<std::string_view, Opener>& openers();
    bool needsRebuilding(const Opener& opener, const WndArgs& args) const;
    void present(qyBaseWnd& wnd, const Opener& opener, const WndArgs& args);
};
