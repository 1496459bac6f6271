#pragma once
#include "base/data/CsvTable.h"

/// The sounds of a look's sequence.
struct qySoundRecord {
    int avatarId = 0;
    std::string sequenceName;
    std::string sound;
    /// The frame of the sequence at which it starts, 30 to the second.
    double soundFrame = 0;
    /// Plays when an attack of this sequence lands.
    std::string attackSound;

    /// 0 for the normal attack, 1 to 4 for the skills, -1 for every other sequence.
    int skillIndex() const;
};

class qyAvatarSoundTable final : public ListTable<qySoundRecord> {
public:
    using Sounds = std::map<std::string, const qySoundRecord*, std::less<>>;

    /// The sounds by sequence; of two rows for one sequence the later counts.
    const Sounds& getSoundList(int avatarId) const;
    /// The path and its delay in seconds; "" for silence.
    std::pair<std::string, double> getSound(int avatarId, std::string_view sequence) const;
    const qySoundRecord* getAttackSoundRecord(int avatarId, int skillIndex) const;

private:
    void afterLoad() override;

    std::map<int, Sounds> subRecords_;
};
extern qyAvatarSoundTable g_AvatarSoundTable;
