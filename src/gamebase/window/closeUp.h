#pragma once
#include "engine/Node.h"

// Windows end where their content ends: a list that needs less height than the layout gives it takes the rest
// out of its pop-up.

/// Whether it stands alone in a pop-up: not where something is beside it, nor where several tabs share the
/// window, which would jump from one to the next.
bool canCloseUp(const engine::Node& list);
/// Takes height out of the list and of all that is around it, or gives it back where it is below 0.
void closeUp(engine::Node& list, float height);
