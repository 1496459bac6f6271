#pragma once
#include "gamelogic/tavern/qyBarWnd.h"

/// A tab of the tavern, made from the template "page" of a layout of its own.
class BarPage : public Page {
public:
    BarPage(qyBarWnd& window, std::string_view layout, std::string_view layoutTemplate = "page")
        : Page(window, *engine::Layout::load(layout), layoutTemplate), parentWnd(window) {}

    /// The buttons for the rates and the heroes.
    virtual void onRate() = 0;
    virtual void onPreview() {}
    /// A press on one draw or ten: true when the draw is asked for, or the player is asked whether it shall
    /// be.
    virtual bool onBar(int /*count*/) { return false; }
    /// A draw of the limited-time hero was answered.
    virtual void onTimeHeroAck() {}
    /// The window goes: a draw that is still playing shows its result at once.
    virtual void endDraw() {}

protected:
    qyBarWnd& parentWnd;
};

// Each in the file of its name.
std::unique_ptr<Page> createBarPool(qyBarWnd& window, EBarTab pool);
std::unique_ptr<Page> createBarTime(qyBarWnd& window);
