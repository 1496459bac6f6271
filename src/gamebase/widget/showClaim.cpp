#include "gamebase/widget/showClaim.h"

#include "base/text/qyLanguage.h"
#include "gamebase/widget/RedDot.h"

void showClaim(Button& button, ClaimState state) {
    constexpr int kNotReached = 11475, kClaim = 11037, kClaimed = 10451;
    button.setTitle(getStringTable(state == ClaimState::NotReached ? kNotReached
                                   : state == ClaimState::Taken    ? kClaimed
                                                                   : kClaim));
    button.setEnabled(state != ClaimState::Taken);
    button.setGrey(state != ClaimState::Waiting);
    RedDot::on(button).setWanted(state == ClaimState::Waiting);
}
