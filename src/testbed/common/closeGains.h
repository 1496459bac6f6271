#pragma once

class Traveller;

/// Waits for the awards that show over a window, and until they are gone.
void closeGains(Traveller& player);
