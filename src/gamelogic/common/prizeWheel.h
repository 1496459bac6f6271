#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/ArtifactWheel.h"

// Eight slots around a pointer: the template "wheel" of common/wheel.xml.
namespace prizeWheel {

constexpr int kSlots = 8, kSector = 360 / kSlots;

inline std::string slotName(int place) { return fmt::format("slot{}", place + 1); }
/// Only that slot shines out; -1 for none.
void light(Parts& wheel, int lit);
/// The slot to which a pointer's rotation points.
int placeAt(float rotation);
/// A place within the slot's sector, and never at its edge.
double anywhereIn(int place);
/// Where the slot of that number stands; 0 where there is none.
int placeOf(const std::vector<ArtifactWheel::Slot>& slots, int index);
/// Asks whether to have new awards for that price. One that counts nothing is free.
std::string askForNewAwards(const Award& price);

}  // namespace prizeWheel
