#pragma once
#include "gamebase/Ui.h"

/// Lets a scene that has just begun appear out of white.
void fadeFromWhite(Node& scene);
