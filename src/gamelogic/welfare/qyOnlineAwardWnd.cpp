#include "gamelogic/campaign/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/welfare/Openers.h"

namespace {

/// All awards of a box, a target or a row without room for them.
class AwardListWnd : public qyBaseWnd {
public:
    AwardListWnd() : qyBaseWnd("welfare/online_award") {}
    void refresh(const std::vector<Award>& awards) {
        list("awards").fill(
            awards, [](Row& cell, const Award& award) { cell.part<qyItem>("icon").refreshAward(award); });
    }
};

struct qyOnlineAwardWnd : AwardListWnd {};
/// Over an activity's exchanges.
struct qyTreaSureBoxPreviewWnd : AwardListWnd {};

const RegisterWnd<qyOnlineAwardWnd> onlineAward(showOnlineAwardWnd);
const RegisterWnd<qyTreaSureBoxPreviewWnd> boxPreview(showTreaSureBoxView);

}  // namespace
