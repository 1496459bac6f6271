#pragma once
#include "gamelogic/scene/WndScene.h"

/// The scene of the login screen; null in every other state of the game.
extern std::shared_ptr<WndScene> g_LoginScene;
