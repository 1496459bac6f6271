#pragma once
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"

/// What the server last told of the player in the legions' war; nothing for who only looks on.
inline const Maybe<LegionWarDetail::Self>& ownWarInfo() {
    return g_Self->kLegionWarHandler->LegionWarDetail.LegionWarSelfInfo;
}
