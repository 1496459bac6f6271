#pragma once
#include "gamebase/Ui.h"
#include "tables/common/ClaimState.h"

/// Makes an award's button say how it stands: grey while there is nothing to get, though a tap still
/// answers; marked while there is; dead with "已领取" afterwards.
void showClaim(Button& button, ClaimState state);
