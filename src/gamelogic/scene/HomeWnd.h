#pragma once
#include "gamebase/window/qyBaseWnd.h"

/// The main city as the scene sees it: the window under all others, whose panels give way to them.
class HomeWnd : public qyBaseWnd {
public:
    using qyBaseWnd::qyBaseWnd;
    virtual void onHideAll() = 0;   ///< every panel
    virtual void onOnlyDark() = 0;  ///< shortcuts and menu; head and money panel stay
    virtual void onDark(bool headPanelShown, bool moneyPanelShown) = 0;
    virtual void onLight() = 0;
    /// Light again, with a short fade: a full-screen window is leaving.
    virtual void onEffectLight() = 0;

protected:
    bool isHome() const override { return true; }
};
