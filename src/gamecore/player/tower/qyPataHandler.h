#pragma once
#include "gamecore/player/waitingAwards.h"
#include "protocol/records/PataInfo.h"

/// The player's climb up the tower.
class qyPataHandler {
public:
    /// False until the server has told of the tower.
    bool hasInfo() const;
    PataInfo info() const;

    /// Replaces the whole state. Anything but a table changes nothing.
    void updatePataInfo(const Value& info);
    /// Replaces those parts of it that an answer carries.
    void updateParts(const Value& answer);

    static EPataLayerType getLayerType(int layer);
    int getLayer() const;
    int getBestLayer() const;
    /// Whether the city is to remind the player of the tower.
    bool hasNews() const;
    /// Whether an award for the total score waits to be taken.
    bool getJiFenNotify() const;
    /// Where the first score award stands that isn't taken yet.
    StepPlace getJiFenPageAndIndex() const;
};
