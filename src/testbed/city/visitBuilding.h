#pragma once
#include "tables/city/Buildings.h"

class Traveller;

/// Turns the city to a building and taps it.
void visitBuilding(Traveller& player, EBuildingType type);
