/*
 * Indexes the loaded rows by look and sequence name; getSoundList hands out one look's part of it,
 * which the other two lookups search. The index holds pointers into the table's own rows, so
 * afterLoad must rebuild it whenever those are replaced.
 */
#include "tables/combat/qyAvatarSoundTable.h"

#include "platform/Log.h"

void qyAvatarSoundTable::afterLoad() {
    subRecords_.clear();
    for (const auto& sound : records()) subRecords_[sound.avatarId][sound.sequenceName] = &sound;
}

int qySoundRecord::skillIndex() const {
    // The place in this array is the result, so its order must stay: "skill2" stands at 2.
    constexpr std::array<std::string_view, 5> sequences = {"phyattack", "skill1", "skill2", "skill3",
                                                           "skill4"};
    const auto found = std::ranges::find(sequences, sequenceName);
    return found == sequences.end() ? -1 : static_cast<int>(found - sequences.begin());
}

const qyAvatarSoundTable::Sounds& qyAvatarSoundTable::getSoundList(int avatarId) const {
    static const Sounds silence;
    const auto found = subRecords_.find(avatarId);
    return found == subRecords_.end() ? silence : found->second;
}

std::pair<std::string, double> qyAvatarSoundTable::getSound(int avatarId, std::string_view sequence) const {
    const Sounds& sounds = getSoundList(avatarId);
    const auto found = sounds.find(sequence);
    if (found == sounds.end()) return {"", 0};
    // The frame is a double, so fractions survive: frame 45 gives 1.5 seconds.
    return {found->second->sound, found->second->soundFrame / 30};
}

const qySoundRecord* qyAvatarSoundTable::getAttackSoundRecord(int avatarId, int skillIndex) const {
    for (const auto& [sequence, sound] : getSoundList(avatarId)) {
        if (sound->skillIndex() == skillIndex) return sound;
    }
    platform::logDebug("avatar {} has no attack sound {}", avatarId, skillIndex);
    return nullptr;
}
