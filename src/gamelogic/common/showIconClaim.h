#pragma once
#include "gamelogic/common/qyItem.h"
#include "tables/common/ClaimState.h"

/// How the award stands that a tap on its icon takes: it shines with "领取" while it waits, and is
/// grey with "已领取" afterwards. Where there is room for a button, that one tells it: Parts::setClaim.
void showClaim(qyItem& icon, ClaimState state);
/// The word alone, for an award that isn't an <item> and has a <taken/>.
void showClaimWord(Parts award, ClaimState state);
