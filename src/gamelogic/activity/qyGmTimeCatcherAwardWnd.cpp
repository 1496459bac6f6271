/*
 * Lays out a list of dropped tokens over the icons that the window already has. refresh() decodes
 * the list and hands it to show() by way of appear(); the lambda owns the decoded tokens, so they
 * outlive the call.
 */
#include "gamebase/window/childrenOf.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/activity/timeCatcherTokens.h"
#include "gamelogic/common/AwardBandWnd.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/TimeCatcher.h"

namespace {

/// The tokens that fell out of the claw machine with a catch.
class qyGmTimeCatcherAwardWnd : public AwardBandWnd {
public:
    void refresh(const Value& dropList) {
        appear([this, drops = readAs<std::vector<TimeCatcher::Token>>(dropList)] { show(drops); });
    }

private:
    void show(const std::vector<TimeCatcher::Token>& drops) {
        std::size_t place = 0;
        for (qyItem* icon : childrenOf<qyItem>(part("awards"))) {
            // Once place reaches the number of drops it stands still, and the remaining icons are
            // hidden: two drops fill the first two icons.
            icon->setVisible(place < drops.size());
            if (!icon->isVisible()) continue;
            const TimeCatcher::Token& drop = drops[place++];
            icon->refreshOther(tokenPicture(drop.Id), std::to_string(drop.Count));
            icon->setNeedTip(false);
        }
        arrange(part("awards"));
    }
};

const RegisterWnd<qyGmTimeCatcherAwardWnd> registered(showGmTimeCatcherAwardWnd);

}  // namespace
