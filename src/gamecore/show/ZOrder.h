#pragma once

// Drawing orders on the battlefield, from the hindmost. Units stand between 1 and 123 by their rows.
constexpr int ZORDER_BOTTOM = -10'000'000;
constexpr int ZORDER_BEHIND_HEROS = ZORDER_BOTTOM + 100;
/// An ultimate's darkness. Who stays lit stands as far above it as above the ground.
constexpr int ZORDER_DARK = 1000;
constexpr int ZORDER_FIELD_TOP = 10'000'000;
constexpr int ZORDER_BEFORE_HEROS = ZORDER_FIELD_TOP + 100'000;
constexpr int ZORDER_NUMBERS = ZORDER_FIELD_TOP + 10'000'000;
/// An ultimate's announcement covers what still rises over the units.
constexpr int ZORDER_SPLASH = ZORDER_NUMBERS + 1;
