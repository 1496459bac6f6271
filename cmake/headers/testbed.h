#pragma once
// What walks through the whole client are written with.
#include "windows.h"
// ... and on top of that:
#include "testbed/LocalGame.h"
