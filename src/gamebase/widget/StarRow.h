#pragma once
#include "gamebase/Ui.h"

/// The stars of a hero, a piece of equipment or an artifact, in the middle or on the left; more than five
/// show as a star and their number. In layouts: <stars name="stars" scale="0.8" align="left"/>.
class StarRow : public Node {
public:
    explicit StarRow(bool onTheLeft = false) : onTheLeft_(onTheLeft) {}
    void show(int stars, bool awakened = false);
    int stars() const { return stars_; }

private:
    bool onTheLeft_;
    int stars_ = 0;
};
