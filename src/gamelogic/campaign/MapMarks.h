#pragma once
#include "gamebase/window/Parts.h"

// What the campaign's maps draw alike.

inline constexpr int kMostStars = 3;

/// Lights the first stars of the template "stars" in ui/layout/campaign/map_marks.xml.
void showStars(Node& stars, int won);
/// The dotted way from one place to the next, faint until the player has come along it.
void addTrail(Node& map, Vec2 from, Vec2 to, bool walked);
/// Puts a place that was built from a template on a map; nearer ones cover those behind them.
Parts addPlace(Node& map, NodePtr place, std::string name, Vec2 foot);
