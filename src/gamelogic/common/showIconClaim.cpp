#include "gamelogic/common/showIconClaim.h"

void showClaim(qyItem& icon, ClaimState state) {
    icon.setGlow(state == ClaimState::Waiting);
    icon.setGrey(state == ClaimState::Taken);
    icon.setShown("lbTaken", state == ClaimState::Taken);
}
