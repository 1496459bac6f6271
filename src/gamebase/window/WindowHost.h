#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "gamebase/Ui.h"

class qyBaseWnd;

/// The money panel as a window sees it.
class MoneyBar : public Node {
public:
    /// Up to four currencies by their names: "Gold", "Diamond", "SkillBook" ...
    virtual void setMoneyTypeList(const std::vector<std::string>& /*kinds*/) {}
    virtual void onWealthChanged() {}
    /// Another window's bar lies on this one, which isn't drawn meanwhile.
    virtual void setCovered(bool /*covered*/) {}
    /// Whether a point of the screen lies on one of the currencies.
    virtual bool isInPanel(Vec2 /*world*/) const { return false; }
};

/// What windows ask of the game above them. The main scene is one; without a host
/// windows stand alone.
class WindowHost {
public:
    virtual ~WindowHost() = default;
    virtual void notifyWndShow(qyBaseWnd&) {}
    virtual void notifyWndHide(qyBaseWnd&) {}
    /// The window can be seen whole: the tutorial's finger waits for it.
    virtual void onWndFadeOver(qyBaseWnd&) {}
    /// A full-screen window covers the city, and leaves it again.
    virtual void onCityCovered() {}
    virtual void onCityUncovered() {}
    /// A money panel for that window, or none.
    virtual std::shared_ptr<MoneyBar> makeMoneyBar(qyBaseWnd&) { return {}; }
    virtual void openRules(std::string_view /*rule*/) {}
    virtual void openChat() {}
    virtual bool hasNewChat() const { return false; }

    static WindowHost& current();
    static void setCurrent(WindowHost* host);  ///< null: none
};
