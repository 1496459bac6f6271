#pragma once
#include <string_view>

// How strong those are whom players meet: config/localserver/opponents.json has a curve for each way to play.
// `./run balance --modes --tune` tells how much room it leaves.

/// What multiplies their strength there, or for other players the fight value by which they are chosen. It
/// goes by the degree of a trial, by the design's own coefficient in the tower, by the place on the ladder,
/// and everywhere else by the level at which others are as strong as the player (`levelLike`), so that who
/// trains and who doesn't both have something to win. "form" goes by how the last fights went (`formIn`).
/// Between two points it rises or falls evenly.
double opponentsOf(std::string_view wayToPlay, double place);
