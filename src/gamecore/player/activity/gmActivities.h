#pragma once
#include "gamecore/GameData.h"
#include "protocol/records/GmActivity.h"

/// The operators' activities of a kind, as the server tells them: records of protocol/records that derive
/// from `GmActivity`.
inline const Value& gmActivities(std::string_view kind) { return g_GameData["ActivityGm"][kind]; }
/// The one of them that counts now: the first that runs; else one that still shows what it has brought, or
/// that is announced. Nothing where there is none.
const Value& currentGmActivity(std::string_view kind);
/// How it stands now.
GmStage gmStageOf(const GmBaseInfo& times);
GmStage gmStageOf(const Value& activity);
