#pragma once

/// The king road, a season of tasks in every month.
class qyKingRoadHandler {
public:
    bool isKingRoadOpen() const;
};
