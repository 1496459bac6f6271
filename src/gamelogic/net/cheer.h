#pragma once
#include "gamelogic/common/AwardDelay.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/net/Acks.h"
#include "tables/common/EChengGongFX.h"

// The steps of answers that tell of a success.

inline AckStep cheer(EChengGongFX effect) {
    return [effect](const Answer&) { showEffectUIPlayWnd(effect); };
}

/// `change`, then `cheer`; the gains show when the effect is over.
inline AckStep cheerBeforeGains(EChengGongFX effect) {
    return [effect](const Answer& answer) {
        {
            const AwardsWait wait(2);
            change(answer);
        }
        showEffectUIPlayWnd(effect);
    };
}
