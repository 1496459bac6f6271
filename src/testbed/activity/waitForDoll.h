#pragma once

class Traveller;

/// Waits before the claw machine with the heroes until a claw that is sent down now will meet a doll.
void waitForDoll(Traveller& player);
/// The same, but it will come down between two.
void waitForGap(Traveller& player);
