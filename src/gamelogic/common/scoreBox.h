#pragma once
#include "gamebase/window/Parts.h"
#include "tables/common/ClaimState.h"

// Boxes that wait until something has been done often enough.

/// Closed, shining or open.
std::string scoreBoxPicture(ClaimState state);

/// Shows one on a wheel's or a ring's bar: its button "btnBox", the count "dgNeeded", the glow "spGlow" while
/// it can be opened, and its mark on the bar, "spPoint", where there is one.
void showScoreBox(Parts box, int needed, ClaimState state);

/// Shows one that is a button as a whole, with a mark while it can be opened: "spBox", "lbNeeded" and
/// "spriteEffect". Its three pictures differ by the number behind `picture`.
void showGiftBox(Parts box, std::string_view picture, int needed, ClaimState state);

/// "领取" on one that can be opened, as on the buttons of other awards.
void offerClaim(Node& box, bool waits);

/// What a tap does: one that was opened says so, one that can't be opened yet shows what is in it.
void tapScoreBox(ClaimState state, const std::function<void()>& open, const std::function<void()>& preview);
