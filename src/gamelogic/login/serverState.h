#pragma once
#include "gamebase/Ui.h"

/// The colour of a game server's `ServerStatus`: under maintenance, free, busy, crowded.
Color serverStateColor(int status);
