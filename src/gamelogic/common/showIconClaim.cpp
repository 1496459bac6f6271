#include "gamelogic/common/showIconClaim.h"

#include "base/text/qyLanguage.h"

void showClaim(qyItem& icon, ClaimState state) {
    icon.setGlow(state == ClaimState::Waiting);
    icon.setGrey(state == ClaimState::Taken);
    constexpr int kClaim = 11037, kClaimed = 10451;
    const bool waits = state == ClaimState::Waiting;
    icon.setShown("lbTaken", state != ClaimState::NotReached);
    icon.setText("lbTaken", getStringTable(waits ? kClaim : kClaimed));
    icon.part("lbTaken").setColor(engine::styleColor(waits ? "gold" : "white"));
}
