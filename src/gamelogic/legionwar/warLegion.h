#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/LegionWarRecords.h"

/// The own one stands out.
void showLegionName(Parts& row, const WarLegion& legion);
/// Shows a legion of the war on the template "legion" of legionwar/legion.xml. Side 1 is red, 2 blue.
void showWarLegion(Parts& row, const WarLegion& legion, int side);
