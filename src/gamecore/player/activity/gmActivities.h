#pragma once
#include "gamecore/GameData.h"

/// The operators' activities of a kind, as the server tells them: records of protocol/records that derive
/// from `GmActivity`.
inline const Value& gmActivities(std::string_view kind) { return g_GameData["ActivityGm"][kind]; }
/// The first of them, or nothing.
inline const Value& firstGmActivity(std::string_view kind) { return gmActivities(kind)[0]; }
