#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/LegionWarRecords.h"
#include "tables/legionwar/LegionWarEnums.h"
#include "tables/legionwar/qyWarMapPointTable.h"

class qyHeroAvatar;
class qyUIAnimation;

/// A point on the map of the legions' war: who holds it and what it yields, the player's figure where they
/// stand, and a mark where the leaders want everybody to go. Its root stands on the middle of its foot.
class qyLegionWarLevelTag : public Parts {
public:
    explicit qyLegionWarLevelTag(const qyWarNodeRecord& record);

    void refresh(const WarPoint& pointInfo, EWarVisit visit);
    /// Once a second.
    void update();
    void scaleWords(float scale);

private:
    void showHolder();
    void showPlayer();
    void showMark();
    void onTouch();

    const qyWarNodeRecord& pointRecord_;
    WarPoint pointInfo_;
    bool takesPart_ = false;
    // Made when they are first needed.
    qyHeroAvatar* avatar_ = nullptr;
    qyUIAnimation* ring_ = nullptr;
    qyUIAnimation* focus_ = nullptr;
};
