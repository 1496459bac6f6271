#pragma once
#include "gamelogic/guide/qyGuide.h"

/// For as long as it lives a step of the tutorial runs, which asks nothing of the player.
class Guiding {
public:
    Guiding() { g_Guide.execGuide(kIdle); }
    ~Guiding() { g_Guide.stopCurGuideStep(); }

private:
    struct IdleStep : qyGuideBase {
        void start() override {}
    };
    static constexpr GuideStepId kIdle{1};
    const RegisterGuide registered_{{kIdle, std::make_shared<IdleStep>}};
};
