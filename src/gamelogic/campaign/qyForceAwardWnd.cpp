/*
 * Shows what one star box of a chapter holds and sends the claim for it. The window doesn't close
 * itself on a claim; LevelAnswers.cpp hides it when the answer comes.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/campaign/Messages.h"
#include "tables/campaign/qyForceStarAwardTable.h"
#include "tables/common/ClaimState.h"

namespace {

enum Text { TooFewStars = 10282, Title = 10845 };

/// What a chapter's star box holds, and the claim for it.
class qyForceAwardWnd : public qyBaseWnd {
public:
    qyForceAwardWnd() : qyBaseWnd("campaign/force_award") {}

    void refresh(ELevelType levelType, int forceId, int starCount) {
        setText("lbTitle", formatText(Title, starCount));
        showAwards(part("awards"), g_ForceStarAwardTable.getRecord(levelType, forceId, starCount), {});
        // The stars won in the whole chapter count: with 5 won, a box for 6 is not reached.
        const bool isReached =
            g_Self->kWarPathHandler->getForceStarCount(levelType, forceId).won >= starCount;
        setClaim("btnClaim", claimState(isReached, false));
        // Set anew at each refresh with copies of the arguments, so a tap claims the box now
        // shown. With too few stars it gives a bubble and sends nothing.
        onTap("btnClaim", [=] {
            if (!isReached) return g_Bubble.bubbleInfo(TooFewStars, starCount);
            ask::WS_GameLevel_StarAward_Req(forceId, levelType, starCount);
        });
    }
};

const RegisterWnd<qyForceAwardWnd> registered(showForceAward);

}  // namespace
