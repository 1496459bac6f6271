#pragma once

class Parts;

// As a fight begins, each side that stands in a formation shows its banner on the battle screen.

void hideFormationEffect(Parts& screen);
/// Whether there is any.
bool showFormationEffect(Parts& screen);
