/*
 * Derives the button's title, whether it is enabled, its grey and its red dot from one state. All
 * four are set on every call, so nothing of an earlier state stays.
 */
#include "gamebase/widget/showClaim.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/RedDot.h"

void showClaim(Button& button, ClaimState state) {
    constexpr int kNotReached = 11475;
    button.setTitle(getStringTable(state == ClaimState::NotReached ? kNotReached
                                   : state == ClaimState::Taken    ? texts::Taken
                                                                   : texts::Claim));
    button.setEnabled(state != ClaimState::Taken);
    button.setGrey(state != ClaimState::Waiting);
    RedDot::on(button).setWanted(state == ClaimState::Waiting);
}
