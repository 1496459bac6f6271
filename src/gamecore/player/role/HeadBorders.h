#pragma once

/// Whether the player has done what a frame around the portrait asks for. One without a condition asks
/// nothing.
bool getHeadBorderCanActive(int borderId);
