#pragma once
#include "art/Subject.h"

// What the battle screen lays over the field. A picture's name tells its state: "auto_on", "multiple_lock".
namespace engine {

void autoButton(Painter& painter, const Subject& subject);
void speedButton(Painter& painter, const Subject& subject);
void fastResultButton(Painter& painter, const Subject& subject);
void pauseButton(Painter& painter, const Subject& subject);
void pauseSwitch(Painter& painter, const Subject& subject);

void roundPlate(Painter& painter, const Subject& subject);
void consolePlate(Painter& painter, const Subject& subject);
/// Behind the words that cross the whole screen.
void cueBand(Painter& painter, const Subject& subject);
/// Reddens the screen's edges.
void dangerVeil(Painter& painter, const Subject& subject);

void cardGlow(Painter& painter, const Subject& subject);
void cardBar(Painter& painter, const Subject& subject);
void legendFrame(Painter& painter, const Subject& subject);
void energyBall(Painter& painter, const Subject& subject);
/// A pip of the counters that tell their pips apart by colour.
void energyStone(Painter& painter, const Subject& subject);

}  // namespace engine
