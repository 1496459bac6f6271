#include "gamelogic/common/AwardBandWnd.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// What the player has gained, when it is little.
class qyAwardWnd : public AwardBandWnd {
public:
    void refresh(std::vector<Award> awards) {
        appear([this, awards = std::move(awards)] { showAwards(part("awards"), awards, {.tip = false}); });
    }
};

const RegisterWnd<qyAwardWnd> registered(showAwardWnd);

}  // namespace
