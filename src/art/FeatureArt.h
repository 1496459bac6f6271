#pragma once
#include "art/Subject.h"

namespace art {

/// What stands for a feature of the game on its button: "image/main/feature/hero.png" is a general's helmet.
void feature(Painter& painter, const Subject& subject);
/// The same in a frame, as players are told of what opens next.
void framedFeature(Painter& painter, const Subject& subject);
/// The round board behind a feature's picture, and the emblem of the one that leads to battle.
void featurePlate(Painter& painter, const Subject& subject);
void battleEmblem(Painter& painter, const Subject& subject);
/// What the home screen's panels lie on: the player's at the upper left, the menu's at the lower right.
void headPlate(Painter& painter, const Subject& subject);
void menuPlate(Painter& painter, const Subject& subject);

}  // namespace art
