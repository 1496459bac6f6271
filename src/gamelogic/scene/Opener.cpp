/*
 * Gives catalogue entries their behaviour at run time by passing each request to the current
 * scene. Without a WndScene, lookups and openings answer null, and hiding does nothing.
 */
#include "gamelogic/scene/Opener.h"

#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/WndScene.h"

namespace {

WndScene* currentScene() { return dynamic_cast<WndScene*>(&WindowHost::current()); }

}  // namespace

qyBaseWnd* WndEntry::wnd() const {
    const WndScene* scene = currentScene();
    return scene ? scene->wnd(wndClass) : nullptr;
}

bool WndEntry::isShown() const { return g_isWndShowOk(wnd()); }

void WndEntry::hide() const {
    if (qyBaseWnd* made = wnd()) made->hide();
}

qyBaseWnd* WndEntry::open(const WndArgs& args) const {
    WndScene* scene = currentScene();
    return scene ? scene->open(*this, args) : nullptr;
}

// Never makes the window; an empty value stands for one that isn't there.
Value WndEntry::callIfMade(const WndArgs& args) const {
    qyBaseWnd* made = wnd();
    return made ? callWnd(*made, *this, args) : Value();
}
