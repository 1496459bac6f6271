#pragma once
#include "gamebase/Ui.h"

/// Endless motions that ask for attention. They end with the node, or with `stopActions`.
namespace qyUIEffect {

/// Grows and shrinks around its resting scale.
void createNotifyTagScaleAction(Node& mark, float restingScale = 1);
void runScaleToAction(Node& node);
/// Fades to an opacity and back.
void runFadeToAction(Node& node, int opacity = 80, double seconds = 0.6);
/// Points somewhere: away by a distance and back.
void createArrowMoveAction(Node& pointer, Vec2 way, double seconds = 0.5);
inline void runMoveByAction(Node& node, float distance) { createArrowMoveAction(node, {0, distance}); }

/// The glow of offers, playing in the middle of a button.
void setChargeEffect(Node& button);

}  // namespace qyUIEffect
