#include "gamecore/qyMemoryManager.h"

#include "base/event/qyGameEventMgr.h"
#include "engine/Stage.h"
#include "engine/dropUnused.h"
#include "gamecore/show/SkeletonPool.h"
#include "platform/Memory.h"

namespace {

constexpr int kEveryHowMany = 5;
/// What blinks or has just been left is still in use.
constexpr double kUnusedAfterSeconds = 20;
constexpr engine::Vec2 kNoTouch{-1, -1};

}  // namespace

void qyMemoryManager::testFreeUnusedMem() {
    lastTouch_ = kNoTouch;  // Who has watched a battle wasn't resting.
    freeMemCurCount_ = (freeMemCurCount_ + 1) % kEveryHowMany;
    if (freeMemCurCount_ == 0) freeUnusedMem();
}

void qyMemoryManager::update() {
    if (!std::exchange(freeMem_, false)) return;
    clearSkeletonPoolAnimation();
    engine::dropUnused(kUnusedAfterSeconds);
    if (g_GameEventMgr) g_GameEventMgr->unregisterAll();

    // It holds up a frame, which only those feel who are playing.
    const engine::Vec2 touched = engine::Stage::instance().touchPosition();
    if (std::exchange(lastTouch_, touched) == touched) platform::returnFreedMemory();
}
