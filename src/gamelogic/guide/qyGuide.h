#pragma once

/// The tutorial, which leads a new player through the game one tap at a time.
class qyGuide {
public:
    /// A step is running: nothing may take the player off its way.
    bool isGuiding() const { return curStep != 0; }
    int curStep = 0;
};
inline qyGuide g_Guide;
