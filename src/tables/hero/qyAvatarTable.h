#pragma once
#include "base/data/CsvTable.h"
#include "tables/hero/HeroEnums.h"

/// A look: pictures, skeleton and voices.
struct qyAvatarRecord {
    int templateId = 0;
    LocText name;
    std::string headIcon;
    std::string lordhead;
    /// Skeleton paths go without their extension.
    std::string bone;
    std::string idleFxRoot;
    std::string idleFxParticle;
    std::string idleFxBody;
    double hudOffset = 0;
    std::string iconPath;
    std::string click;
    std::string skill;

    // Heights above the foot point: of the hit-point bar, and of the point where effects and numbers start.
    double hudOffsetY() const { return hudOffset + 7; }
    double focusOffsetY() const { return hudOffsetY() / 2; }
};

class qyAvatarTable final : public KeyedTable<&qyAvatarRecord::templateId> {
public:
    /// An avatar without a row looks like avatar 1011.
    const qyAvatarRecord* getRecord(int avatarId) const;
    std::string getAvatarSoundPath(int avatarId, EAvatarSoundType kind) const;
};
extern qyAvatarTable g_AvatarTable;
