#pragma once
#include "gamebase/Ui.h"

class qyHeroAvatar;

/// The player's figure on the way from one point of the war's map to the next.
class qylegionWarAvatar : public Node {
public:
    qylegionWarAvatar();

    void refreshHeroTemplateId(int fromPointId, Vec2 from, int toPointId, Vec2 to);
    /// Every frame: it is there when the player arrives.
    void update(double secondsLeft);

private:
    qyHeroAvatar* figure_;
    std::vector<Vec2> way_;
};
