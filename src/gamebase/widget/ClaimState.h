#pragma once
#include "gamebase/Ui.h"

/// What an award offers the player. Every feature's own codes are read into this.
enum class ClaimState { NotYet, Ready, Done };

/// Makes a button say it: grey while there is nothing to get, though a tap still answers; marked while there
/// is; dead with "已领取" afterwards.
void showClaim(Button& button, ClaimState state);
