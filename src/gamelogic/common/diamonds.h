#pragma once
#include <functional>
#include <string>

/// Whether the player has so many diamonds. A toast tells when not.
bool hasDiamondsOrTell(double price);

/// Asks first, and goes on only when the player agrees and can pay.
void askForDiamonds(const std::string& question, double price, std::function<void()> pay);
