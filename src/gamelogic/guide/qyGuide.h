#pragma once
#include <functional>

/// The tutorial, which leads a new player through the game one tap at a time.
class qyGuide {
public:
    /// A step is running: nothing may take the player off its way.
    bool isGuiding() const { return curStep != 0; }
    int curStep = 0;

    /// What the running step does when the finger has gone from the screen.
    std::function<void()> onGuideWndHide;
    void notifyGuideWndHide() const {
        if (const auto handler = onGuideWndHide) handler();
    }
};
inline qyGuide g_Guide;
