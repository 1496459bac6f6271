#pragma once
#include "engine/Geometry.h"

/// Out of a door, along the street, and into another.
struct Walk {
    struct Leg {
        engine::Vec2 end;
        double seconds = 0;
        bool leadsRight = false;
    };
    engine::Vec2 start;
    std::array<Leg, 3> legs;
};

/// Plans the walks of one stroller, each from and to other doors than the last.
class qyMainHeroAction {
public:
    explicit qyMainHeroAction(std::vector<engine::Vec2> doors) : doors_(std::move(doors)) {}
    /// Nothing in a street with too few doors to choose from.
    std::optional<Walk> planStroll();

private:
    int drawDoor(std::initializer_list<int> except) const;

    std::vector<engine::Vec2> doors_;
    int lastStartIndex_ = -1;
    int lastEndIndex_ = -1;
};
