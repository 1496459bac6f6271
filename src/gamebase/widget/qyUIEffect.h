#pragma once
#include "gamebase/Ui.h"

namespace qyUIEffect {

// Endless motions that ask for attention. They end with the node, or with `stopActions`.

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

/// Puts the visible ones of these siblings side by side around an x; their heights stay. For nodes that code
/// makes: a <row> of a layout closes up by itself, and star grades are a `StarRow`.
void centerNodeItems(const std::vector<Node*>& nodes, float centreX, float gap);

}  // namespace qyUIEffect
