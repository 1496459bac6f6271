#pragma once
#include "gamebase/Ui.h"

/// The freest of some places that `draw` gives, so that the names of those who stand about can be read.
/// `room` is what one of them takes up.
Vec2 freestPlace(const Node& figure, Vec2 room, Vec2 (*draw)());
