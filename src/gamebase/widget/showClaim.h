#pragma once
#include "gamebase/Ui.h"
#include "tables/common/ClaimState.h"

/// Makes an award's button say how it stands, the same in all windows: grey with "未达成" while there is
/// nothing to get, though a tap still answers; lit and marked while there is; dead with "已领取" afterwards.
void showClaim(Button& button, ClaimState state);
