#pragma once
#include "engine/Geometry.h"

/// Gives memory back at moments when a hitch doesn't matter. Whoever knows of one asks; the requests of a
/// frame are served together by the next update.
class qyMemoryManager {
public:
    void freeUnusedMem() { freeMem_ = true; }
    /// The same for moments that come often: every fifth counts.
    void testFreeUnusedMem();
    void update();

private:
    bool freeMem_ = false;
    int freeMemCurCount_ = 0;
    engine::Vec2 lastTouch_;
};
inline qyMemoryManager g_MemMgr;
