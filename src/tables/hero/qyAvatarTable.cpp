/*
 * Looks up avatars and their voice paths, logging each id that has no row.
 */
#include "tables/hero/qyAvatarTable.h"

#include "platform/Log.h"

const qyAvatarRecord* qyAvatarTable::getRecord(int avatarId) const {
    constexpr int kFallback = 1011;
    if (const auto* avatar = KeyedTable::getRecord(avatarId)) return avatar;
    platform::logWarning("no avatar {}, taking {}", avatarId, kFallback);
    // Names the base class so that a missing fallback row ends in null; calling this method again
    // would never return.
    return KeyedTable::getRecord(kFallback);
}

std::string qyAvatarTable::getAvatarSoundPath(int avatarId, EAvatarSoundType kind) const {
    const auto* avatar = getRecord(avatarId);
    if (!avatar) return "";
    return kind == EAvatarSoundType::Click ? avatar->click : avatar->skill;
}
