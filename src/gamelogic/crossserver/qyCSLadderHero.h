#pragma once
#include "gamebase/window/Parts.h"

/// A place on the ladder, and who stands there.
class qyCSLadderHero : public Parts {
public:
    explicit qyCSLadderHero(Node& place);
    /// On the first page the three best look towards each other. Nobody changes nothing.
    void refresh(const Value& contestant, bool isMirrored);

private:
    void onFight() const;
    void onFigure() const;
    bool isSelf() const;

    Value contestant_;
};
