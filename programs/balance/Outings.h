#pragma once
#include "programs/balance/ModelPlayer.h"

/// How far somebody has come beside the campaign.
struct Reach {
    /// The tower's highest layer whose opponent fell.
    int layer = 0;
    /// The hardest degree won of the five trials, all added up.
    int degrees = 0;
    /// The last level of the expedition won that day.
    int expedition = 0;
    /// Resource points held on the world map.
    int points = 0;
};

/// A day's fights beside the campaign, each as far as the player's strength carries: for resource points, in
/// the trials, up the tower and on the expedition.
Reach goOut(ModelPlayer& player);
