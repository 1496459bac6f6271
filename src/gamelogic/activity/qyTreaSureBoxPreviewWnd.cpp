#include "gamelogic/campaign/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// What a box over an activity's exchanges holds.
class qyTreaSureBoxPreviewWnd : public qyBaseWnd {
public:
    qyTreaSureBoxPreviewWnd() : qyBaseWnd("welfare/online_award") {}
    void refresh(std::vector<Award> awards) { showAwards(part("awards"), awards, {}); }
};

const RegisterWnd<qyTreaSureBoxPreviewWnd> registered(showTreaSureBoxView);

}  // namespace
