#pragma once
#include "art/Subject.h"

// What the player sees first.
namespace engine {

/// A frontier fortress at daybreak: open sky above, a terrace in front where figures can stand.
void loginScene(Painter& painter, const Subject& subject);
/// The game's name, written with a broad brush and sealed.
void gameTitle(Painter& painter, const Subject& subject);
/// Beside a password: open while it can be read, else shut.
void eye(Painter& painter, const Subject& subject);

}  // namespace engine
