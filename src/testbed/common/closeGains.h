#pragma once

class Traveller;

/// Waits for the awards that show over a window, and closes them.
void closeGains(Traveller& player);
