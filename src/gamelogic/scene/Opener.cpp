#include "gamelogic/scene/Opener.h"

#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/WndScene.h"

qyBaseWnd* WndEntry::wnd() const {
    const auto* scene = dynamic_cast<WndScene*>(&WindowHost::current());
    return scene ? scene->wnd(wndClass) : nullptr;
}

bool WndEntry::isShown() const { return g_isWndShowOk(wnd()); }

void WndEntry::hide() const {
    if (qyBaseWnd* made = wnd()) made->hide();
}

qyBaseWnd* WndEntry::open(const WndArgs& args) const { return WindowHost::current().open(name, args); }

Value WndEntry::callIfMade(const WndArgs& args) const {
    qyBaseWnd* made = wnd();
    return made ? callWnd(*made, *this, args) : Value();
}
