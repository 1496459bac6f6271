#pragma once
#include "gamecore/login/qyLogin.h"

/// The two channels whose players see neither the ranking of recharges nor its rules.
inline bool isOnAndroid() {
    const auto type = g_Login ? g_Login->platformType : EPlatformType::Lite_Z1;
    return type == EPlatformType::Android1 || type == EPlatformType::Android2;
}
