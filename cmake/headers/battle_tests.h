#pragma once
#include "battle.h"
#include "tests.h"
