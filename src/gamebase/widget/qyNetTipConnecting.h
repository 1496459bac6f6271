#pragma once
#include "engine/Touch.h"
#include "gamebase/Ui.h"

/// Keeps the player from touching anything while an answer is awaited. Who waits longer than a moment sees a
/// turning circle.
class qyNetTipConnecting {
public:
    ~qyNetTipConnecting() { setShown(false); }
    void setShown(bool shown);

private:
    std::optional<engine::TouchLock> lock_;
    NodePtr circle_;
};
