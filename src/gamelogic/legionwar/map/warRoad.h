#pragma once
#include <vector>

#include "engine/Geometry.h"

/// The way from one point of the war's map to a neighbour, bends and all.
std::vector<engine::Vec2> warRoad(int fromId, engine::Vec2 from, int toId, engine::Vec2 to);
/// The place after that share of a way.
engine::Vec2 placeOn(const std::vector<engine::Vec2>& way, float share);
float lengthOf(const std::vector<engine::Vec2>& way);
