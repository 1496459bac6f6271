/*
 * Shows on an award whether it waits to be claimed or was taken, by glow, grey and a word.
 */
#include "gamelogic/common/showIconClaim.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"

void showClaim(qyItem& icon, ClaimState state) {
    icon.setGlow(state == ClaimState::Waiting);
    icon.setGrey(state == ClaimState::Taken);
    showClaimWord(icon, state);
}

void showClaimWord(Parts award, ClaimState state) {
    const bool waits = state == ClaimState::Waiting;
    // Before the goal is reached the word is set as for a taken award, but stays hidden.
    award.setShown("lbTaken", state != ClaimState::NotReached);
    award.setText("lbTaken", getStringTable(waits ? texts::Claim : texts::Taken));
    award.part("lbTaken").setColor(engine::styleColor(waits ? "gold" : "white"));
}
