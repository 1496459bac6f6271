#pragma once
#include "gamebase/Ui.h"
#include "gamelogic/legionwar/map/qyLegionWarLevelTag.h"
#include "tables/legionwar/LegionWarEnums.h"

class qylegionWarAvatar;

/// What lies on the ground of the war's map: the points, the roads between them, and the player on the way.
class qyLegionWarForceLevelPanel {
public:
    /// The ground holds a placeholder for each point, which bears its id.
    explicit qyLegionWarForceLevelPanel(Node& ground);

    void refreshStages(EWarVisit visit);
    void update(bool isNewSecond);
    /// At their full size, however small the map is drawn.
    void keepWordsLegible(float zoom);
    /// The foot of a point, on the ground; nothing for an unknown one.
    std::optional<Vec2> placeOf(int pointId) const;

private:
    void placePoint(const qyWarNodeRecord& record);
    void layRoads();
    void showMarch();

    Node& ground_;
    std::map<int, std::unique_ptr<qyLegionWarLevelTag>> stages_;
    float zoom_ = 0;
    qylegionWarAvatar* heroAvatar_ = nullptr;
    bool takesPart_ = false;
};
