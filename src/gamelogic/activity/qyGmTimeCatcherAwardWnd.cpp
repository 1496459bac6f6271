#include "gamebase/window/childrenOf.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/activity/timeCatcherTokens.h"
#include "gamelogic/common/AwardBandWnd.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// The tokens that fell out of the claw machine with a catch.
class qyGmTimeCatcherAwardWnd : public AwardBandWnd {
public:
    void refresh(Value drops) {
        appear([this, drops = std::move(drops)] { show(drops); });
    }

private:
    void show(const Value& drops) {
        std::size_t place = 0;
        for (qyItem* icon : childrenOf<qyItem>(part("awards"))) {
            icon->setVisible(place < drops.size());
            const Value& drop = drops[place++];
            icon->refreshOther(tokenPicture(drop["Id"].integer()), drop["Count"].text());
            icon->setNeedTip(false);
        }
        arrange(part("awards"));
    }
};

const RegisterWnd<qyGmTimeCatcherAwardWnd> registered(showGmTimeCatcherAwardWnd);

}  // namespace
