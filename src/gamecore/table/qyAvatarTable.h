#pragma once
#include "gamebase/data/CsvTable.h"
#include "gamecore/table/HeroEnums.h"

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
    /// Heights above the foot point: of the hit-point bar, and of the point where effects and numbers start.
    double hudOffsetY = 0;
    double focusOffsetY = 0;
    std::string iconPath;
    std::string click;
    std::string skill;
};

class qyAvatarTable final : public KeyedTable<qyAvatarRecord, &qyAvatarRecord::templateId> {
public:
    /// An avatar without a row looks like avatar 1011.
    const qyAvatarRecord* getRecord(int avatarId) const;
    std::string getAvatarSoundPath(int avatarId, EAvatarSoundType kind) const;

private:
    Columns<qyAvatarRecord> columns() const override;
};
inline qyAvatarTable g_AvatarTable;
