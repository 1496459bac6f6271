#pragma once
#include <string>

/// What the player has towards the next level, and what that takes: "1200/3000".
std::string experienceText();
/// What is missing until the player has reached a level.
double experienceUntil(int level);
