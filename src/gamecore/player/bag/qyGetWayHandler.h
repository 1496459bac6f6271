#pragma once
#include "tables/bag/qyGetWayItemTable.h"

class qyBaseWnd;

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

    /// Opens the window that shows the ways to an item, or the one that composes it; null for an unknown
    /// item. `from` is the window that asks, `need` what it lacks.
    qyBaseWnd* openGetWay(int templateId, qyBaseWnd* from = nullptr, const Award& need = {}) const;
};
