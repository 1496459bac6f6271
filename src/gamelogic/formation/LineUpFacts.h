#pragma once
#include "gamebase/window/Parts.h"

class qyFormationBubble;

/// What both formation screens tell of the player's line-up: its fight value, battle treasure, shape and
/// bonuses. The controls are the templates of ui/layout/formation/parts.xml.
class LineUpFacts : private Parts {
public:
    explicit LineUpFacts(Node& screen);

    void refresh();
    void refreshGodEquip();
    /// Plays the banner of the shape that the heroes have come to stand in since it was last called.
    void announceShape();
    /// The shape that they stand in now is no news.
    void takeShapeAsKnown();
    void hideSupportTip() { setShown("supportTip", false); }

private:
    void showShape();

    qyFormationBubble* bubble_;
    int lastTechId_ = 0;
};

/// The picture of a formation's five cells.
std::string smallFormationIcon(int techId);
