#pragma once
#include "game.h"
#include "tests.h"
