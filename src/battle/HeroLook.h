#pragma once
#include <string_view>

/// What skills and buffs make of a unit's figure. The screen reads it in every frame; no rule does.
struct HeroLook {
    /// Of 255.
    int opacity = 255;
    double scale = 1;
    /// It has its back to the enemy.
    bool turned = false;
    bool hidden = false;
    /// How it rests whatever its state, if anything.
    std::string_view pose;
    /// The path of an animation that plays on it over and over, also while it is hidden.
    std::string_view loop;
    /// Without it the unit goes on with what it is doing when it dies.
    bool playsDeath = true;
    /// Dead, it stays in sight where it fell.
    bool leavesBody = false;
};
