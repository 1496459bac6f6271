#pragma once
#include "tables/bag/qyGetWayItemTable.h"

/// Where the player can get a thing.
class qyGetWayHandler {
public:
    struct Way : qyItemWay {
        /// Whether the player can get there already.
        bool passedValue = false;
    };
    /// The ways to an item or hero, those within reach first.
    std::vector<Way> getWays(int awardId) const;
    bool getPassedValue(const qyItemWay& way) const;
};
