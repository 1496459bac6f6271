#pragma once
#include "art/Subject.h"

// Small pictures of the battlefield's displays.
namespace art {

void hudTrough(Painter& painter, const Subject& subject);
void hudFill(Painter& painter, const Subject& subject);
/// Behind the name of a skill that fires.
void skillPlate(Painter& painter, const Subject& subject);
/// Cuts a portrait out aslant.
void portraitMask(Painter& painter, const Subject& subject);
void portraitFrame(Painter& painter, const Subject& subject);

/// One of the five battle treasures, by the number in its name.
void treasure(Painter& painter, const Subject& subject);

// The head of a result window.
void resultRibbon(Painter& painter, const Subject& subject);
/// Golden, or the socket that waits for it.
void resultStar(Painter& painter, const Subject& subject);
void resultRays(Painter& painter, const Subject& subject);

}  // namespace art
