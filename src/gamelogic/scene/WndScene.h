#pragma once
#include "gamebase/window/qyBaseWnd.h"

struct WndEntry;

/// A scene that opens windows, each made when it is first asked for and kept for the next time.
///
///     showBagWnd();                              // an opener of bag/Openers.h
///     if (auto* bag = scene->wnd<qyBagWnd>()) …  // the window, if it was made
class WndScene : public Node, public WindowHost {
public:
    WndScene();
    ~WndScene() override;

    /// What calling an opener does. Arguments that don't fit open nothing, and a warning tells what would.
    virtual qyBaseWnd* open(const WndEntry& opener, const WndArgs& args = WndArgs());
    /// Makes a window without showing it.
    void prepare(const WndEntry& opener);
    void freeWnd(std::string_view wndClass);
    /// `tools/check-names` watches over names in quotes.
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
    struct Made {
        std::shared_ptr<qyBaseWnd> wnd;
        unsigned traits = 0;
        Value subject{};  ///< the first argument of its last opening
    };

    std::map<std::string, Made, std::less<>> windows_;

private:
    bool needsRebuilding(const WndEntry& opener, const WndArgs& args) const;
    void present(qyBaseWnd& wnd, const WndEntry& opener, const WndArgs& args);
};
