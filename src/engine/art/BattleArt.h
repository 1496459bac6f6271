#pragma once
#include "engine/art/Subject.h"

// Small pictures of the battlefield's displays.
namespace engine {

void hudTrough(Painter& painter, const Subject& subject);
void hudFill(Painter& painter, const Subject& subject);
/// Behind the name of a skill that fires.
void skillPlate(Painter& painter, const Subject& subject);
/// Cuts a portrait out aslant.
void portraitMask(Painter& painter, const Subject& subject);

}  // namespace engine
