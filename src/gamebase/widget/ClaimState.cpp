/*
 * Derives a button's title, touch, grey look and red dot from one state, so that they agree.
 */
#include "gamebase/widget/ClaimState.h"

#include "base/text/qyLanguage.h"
#include "gamebase/widget/RedDot.h"

void showClaim(Button& button, ClaimState state) {
    constexpr int kClaim = 11037, kClaimed = 10451;
    button.setTitle(getStringTable(state == ClaimState::Done ? kClaimed : kClaim));
    button.setEnabled(state != ClaimState::Done);
    button.setGrey(state != ClaimState::Ready);
    // A plain bool also replaces a question that the mark was asking before.
    RedDot::on(button).setWanted(state == ClaimState::Ready);
}
