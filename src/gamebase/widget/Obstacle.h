#pragma once
#include "gamebase/Ui.h"

/// What stands in the way of something, in the player's language; empty while nothing does.
using Obstacle = std::function<std::string()>;

/// The button is lit when it works now. While something stands in the way it is grey, and a tap tells what.
void onTapUnless(Button& button, Obstacle obstacle, std::function<void()> act);
/// Only the looks, for buttons that act by another touch.
void greyWhile(Button& button, Obstacle obstacle);
/// The interface text of that number if it stands in the way, for obstacles.
std::string tellIf(bool isInTheWay, int textId);
