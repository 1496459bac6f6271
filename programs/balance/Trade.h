#pragma once
#include "programs/balance/ModelPlayer.h"

/// Opens boxes, hunts for treasures, sells what is only there to be sold, and buys what heroes grow by.
void trade(ModelPlayer& player);
