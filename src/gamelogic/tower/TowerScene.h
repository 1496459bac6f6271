#pragma once
#include "gamebase/window/Parts.h"

class qyHeroAvatar;

/// The storey on which the player stands, with whoever is in the way. From layer to layer they change sides,
/// and the player's way up leads out on the one side and back in on the same.
class TowerScene {
public:
    explicit TowerScene(Parts& wnd);

    /// Puts the player on a layer, alone, and ends every walk.
    void enter(int layer);
    /// A hero on the other side, and what is told of them over their head.
    void placeOpponent(int heroId, bool isBeaten);
    void walkToOpponent(std::function<void()> then);
    void climbTo(int layer, std::function<void()> then);
    /// The sign that the way ends here.
    void showStopSign();

private:
    struct Side;
    void stop();

    Parts& wnd_;
    const Side* side_;
    Node& storeys_;
    Node& player_;
    qyHeroAvatar& figure_;
    qyHeroAvatar& opponent_;
};
