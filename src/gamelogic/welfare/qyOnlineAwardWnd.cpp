#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/welfare/Openers.h"

namespace {

/// What a box, a target or the next online award will give.
class qyOnlineAwardWnd : public qyBaseWnd {
public:
    qyOnlineAwardWnd() : qyBaseWnd("welfare/online_award") {}
    void refresh(std::vector<Award> awards) { showAwards(part("awards"), awards, {}); }
};

const RegisterWnd<qyOnlineAwardWnd> registered(showOnlineAwardWnd);

}  // namespace
