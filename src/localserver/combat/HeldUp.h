#pragma once
#include "localserver/Role.h"

// Who stands before the same enemies for days finds them worn out, a little more each day, until they give
// way: so the campaign, the tower and the trials let everybody on within ten days, and are still hard to whom
// they stop first.

/// What multiplies the strength of the enemies there by now. One way to play knows one such place at a time.
double wornOut(const Role& role, std::string_view wayToPlay, int place);
/// To be called when a fight there has let nobody on.
void noteHeldUp(Role& role, std::string_view wayToPlay, int place);
