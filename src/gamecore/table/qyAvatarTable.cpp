/*
 * Reads avatar rows, deriving two heights from one column, and lets lookups fall back to a default
 * avatar.
 */
#include "gamecore/table/qyAvatarTable.h"

#include "platform/Log.h"

Columns<qyAvatarRecord> qyAvatarTable::columns() const {
    using R = qyAvatarRecord;
    const auto hudOffset = [](std::string_view cell, R& into) {
        const bool sensible = readCell(cell, into.hudOffsetY);
        // The focus is half of the raised height, so the addition must come first: a cell of 193
        // gives 200 and 100.
        into.hudOffsetY += 7;
        into.focusOffsetY = into.hudOffsetY / 2;
        return sensible;
    };
    return {&R::templateId,     &R::name,       &R::headIcon, &R::lordhead, &R::bone,  &R::idleFxRoot,
            &R::idleFxParticle, &R::idleFxBody, hudOffset,    &R::iconPath, &R::click, &R::skill};
}

const qyAvatarRecord* qyAvatarTable::getRecord(int avatarId) const {
    constexpr int kFallback = 1011;
    // The qualified call reaches the base lookup; a plain getRecord() would call this method
    // again. The result is still null if the fallback row is missing too.
    if (const auto* avatar = KeyedTable::getRecord(avatarId)) return avatar;
    platform::logWarning("no avatar {}, taking {}", avatarId, kFallback);
    return KeyedTable::getRecord(kFallback);
}

std::string qyAvatarTable::getAvatarSoundPath(int avatarId, EAvatarSoundType kind) const {
    const auto* avatar = getRecord(avatarId);
    if (!avatar) return "";
    return kind == EAvatarSoundType::Click ? avatar->click : avatar->skill;
}
