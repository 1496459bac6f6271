#include "engine/Skins.h"

#include "engine/draw/StandIns.h"

namespace {

constexpr engine::Skin kSkins[] = {
    // Surfaces: name, size, left, right, top, bottom
    {"panel", {120, 120}, {40, 40, 40, 40}},       // the body of a window
    {"paper", {120, 120}, {30, 30, 30, 30}},       // letters and notices, under dark text
    {"panel_title", {160, 64}, {60, 60, 20, 20}},  // the plate with a window's title, over its upper edge
    {"panel_inner", {64, 64}, {20, 20, 20, 20}},   // a sunken field inside a panel
    {"panel_dark", {64, 64}, {20, 20, 20, 20}},    // the ground of tables and boards, over pictures
    {"popup", {120, 120}, {40, 40, 40, 40}},       // small windows: questions, tips with buttons
    {"tip", {64, 64}, {20, 20, 20, 20}},           // hints beside a finger
    {"bubble", {80, 72}, {32, 24, 20, 32}},        // speech, its tail at the lower left
    {"toast", {160, 48}, {70, 70, 16, 16}},        // a fading band behind short messages
    {"bar_top", {64, 72}, {20, 20, 8, 20}},        // along the upper edge of the screen
    {"bar_bottom", {64, 72}, {20, 20, 20, 8}},     // along the lower edge of the screen
    {"money", {72, 36}, {18, 18, 17, 17}},         // behind an amount of money
    {"caption", {120, 36}, {40, 40, 12, 12}},      // behind the heading of a section
    {"line", {64, 4}, {30, 30, 1, 1}},             // between sections
    {"badge", {36, 36}, {16, 16, 16, 16}},         // the red dot, also with a number
    // Rows, slots and fields
    {"row", {96, 80}, {24, 24, 24, 24}, true},
    {"row_dark", {96, 80}, {24, 24, 24, 24}, true},
    {"slot", {100, 100}, {24, 24, 24, 24}, true},
    {"input", {80, 48}, {20, 20, 16, 16}, true},
    {"chosen", {64, 64}, {24, 24, 24, 24}},  // over the chosen one among equals, or the player's own row
    // Buttons
    {"yellow", {160, 64}, {30, 30, 24, 28}, true},
    {"blue", {160, 64}, {30, 30, 24, 28}, true},
    {"red", {160, 64}, {30, 30, 24, 28}, true},
    {"plain", {160, 64}, {30, 30, 24, 28}, true},
    {"small", {100, 44}, {20, 20, 16, 20}, true},
    {"tab", {150, 56}, {30, 30, 20, 20}, true},
    {"tab_side", {64, 130}, {20, 20, 30, 30}, true},
    {"close", {64, 64}, {0, 0, 0, 0}, true},
    {"back", {96, 64}, {0, 0, 0, 0}, true},
    {"plus", {44, 44}, {0, 0, 0, 0}, true},
    {"minus", {44, 44}, {0, 0, 0, 0}, true},
    {"help", {44, 44}, {0, 0, 0, 0}, true},
    {"arrow_left", {48, 64}, {0, 0, 0, 0}, true},
    {"arrow_right", {48, 64}, {0, 0, 0, 0}, true},
    {"checkbox", {40, 40}, {0, 0, 0, 0}, true},  // ticked when selected
    // Bars: a trough and what fills it
    {"bar", {64, 24}, {12, 12, 11, 11}},
    {"bar_green", {64, 24}, {12, 12, 11, 11}},
    {"bar_red", {64, 24}, {12, 12, 11, 11}},
    {"bar_blue", {64, 24}, {12, 12, 11, 11}},
    {"bar_yellow", {64, 24}, {12, 12, 11, 11}},
    {"scrollbar", {14, 40}, {6, 6, 8, 8}},
    {"scrollbar_track", {14, 40}, {6, 6, 8, 8}},
};

[[maybe_unused]] const auto pluggedIn = engine::standIns().skins = kSkins;

}  // namespace
