#pragma once
// What every fighter's file includes.
#include "data.h"
// ... and on top of that:
#include "battle/skill/Skills.h"
