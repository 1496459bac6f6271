#pragma once
#include "gamebase/Ui.h"

/// The stars of a hero, a piece of equipment or an artifact, centred; more than five show as a star and
/// their number. In layouts: <stars name="stars" scale="0.8"/>.
class StarRow : public Node {
public:
    void show(int stars, bool awakened = false);
    int stars() const { return stars_; }

private:
    int stars_ = 0;
};
