#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/CrossServerDetail.h"

/// A place on the ladder, and who stands there.
class qyCSLadderHero : public Parts {
public:
    explicit qyCSLadderHero(Node& place);
    /// On the first page the three best look towards each other.
    void refresh(const Contestant& contestant, bool isMirrored);

private:
    void onFight() const;
    void onFigure() const;
    bool isSelf() const;

    Contestant contestant_;
};
