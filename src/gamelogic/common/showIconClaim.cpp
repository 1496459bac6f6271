#include "gamelogic/common/showIconClaim.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"

void showClaim(qyItem& icon, ClaimState state) {
    icon.setGlow(state == ClaimState::Waiting);
    icon.setGrey(state == ClaimState::Taken);
    const bool waits = state == ClaimState::Waiting;
    icon.setShown("lbTaken", state != ClaimState::NotReached);
    icon.setText("lbTaken", getStringTable(waits ? texts::Claim : texts::Taken));
    icon.part("lbTaken").setColor(engine::styleColor(waits ? "gold" : "white"));
}
