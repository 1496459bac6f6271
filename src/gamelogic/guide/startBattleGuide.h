#pragma once

/// Explains the switches of the battle screen in the player's first battle on level 6.
void startBattleGuide();
bool isBattleGuideDue();
