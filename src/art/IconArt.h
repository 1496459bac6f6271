/*
 * Declares painters of small pictures and marks that share one signature: a painter to draw on and
 * a subject that says what to show. They return nothing and leave their result on the painter, so
 * callers can hold them behind a single kind of function pointer. qualityInk stands apart, as it
 * gives only a colour, which qualityFrame and officeShield build on.
 */
#pragma once
#include "art/Subject.h"

// Small pictures: each fills the painter, whatever its size.
namespace art {

/// The colour of a quality of items, 1 to 8.
Ink qualityInk(int quality);

// Frames and marks
void qualityFrame(Painter& painter, const Subject& subject);
void fragmentMark(Painter& painter, const Subject& subject);
// Number 0 gives a plain bronze ring, a higher one a coloured ring with four jewels.
void headBorder(Painter& painter, const Subject& subject);
void rarityLetter(Painter& painter, const Subject& subject);
// A subject that fits no known type shows the first two letters of its name instead.
void typeDisc(Painter& painter, const Subject& subject);
void officeShield(Painter& painter, const Subject& subject);
void medal(Painter& painter, const Subject& subject);
void upArrow(Painter& painter, const Subject& subject);
void downArrow(Painter& painter, const Subject& subject);
void star(Painter& painter, const Subject& subject);
void dot(Painter& painter, const Subject& subject);
void banner(Painter& painter, const Subject& subject);
void padlock(Painter& painter, const Subject& subject);
void plusSign(Painter& painter, const Subject& subject);
void redDot(Painter& painter, const Subject& subject);

// Things
void coin(Painter& painter, const Subject& subject);
void item(Painter& painter, const Subject& subject);
void treasureChest(Painter& painter, const Subject& subject);
void skill(Painter& painter, const Subject& subject);
void formation(Painter& painter, const Subject& subject);
void smiley(Painter& painter, const Subject& subject);

// People
void heroHead(Painter& painter, const Subject& subject);
void heroCard(Painter& painter, const Subject& subject);

// Shapes
void roundMask(Painter& painter, const Subject& subject);
void squareMask(Painter& painter, const Subject& subject);
void shadow(Painter& painter, const Subject& subject);
void nothing(Painter& painter, const Subject& subject);
void barFill(Painter& painter, const Subject& subject);
void radialFill(Painter& painter, const Subject& subject);
void digits(Painter& painter, const Subject& subject);
void spinner(Painter& painter, const Subject& subject);

}  // namespace art
