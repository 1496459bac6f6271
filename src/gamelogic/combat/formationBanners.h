#pragma once

class Parts;

// As a fight begins, each side that stands in a formation shows its banner on the battle screen. A
// player's stays there as an icon, which tells its bonuses while it is held.

void refreshFormationIcons(Parts& screen);
void hideFormationEffect(Parts& screen);
/// Whether there is any.
bool showFormationEffect(Parts& screen);
