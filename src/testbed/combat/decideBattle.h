#pragma once
#include <string_view>

class Traveller;

/// Starts the battle from the line-up before it and wins it: the window of victory stands.
void winBattle(Traveller& player, std::string_view victory = "qyBalanceWinWnd");
/// The same for a battle that begins without the line-up.
void winComingBattle(Traveller& player, std::string_view victory = "qyBalanceWinWnd");
void loseComingBattle(Traveller& player, std::string_view defeat);
