#pragma once
#include "localserver/Services.h"
#include "localserver/campaign/CampaignProgress.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"

/// Lets players come as far as a request needs. `OpeningsTest` is about those who haven't.
inline void openTo(Role& role, MessageId request) {
    const ServedRequest* service = findService(request);
    if (!service || service->opening->isReached(role)) return;
    const int chapter = g_FunctionUnlockTable.getOrEmpty(service->opening->feature).requireForce;
    if (chapter > 0) {
        noteStars(role, {chapter, g_ForceSetTable.getLastLevelId(chapter), ELevelType::Normal}, 3);
    }
    while (!service->opening->isReached(role) && role.level() < MAX_ROLE_LEVEL) ++role.game.BaseInfo.Level;
}
