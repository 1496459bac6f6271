#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// A title and a close button: no hero has fashions to tell of.
class qyHeroFationTipWnd : public qyBaseWnd {
public:
    qyHeroFationTipWnd() : qyBaseWnd("hero/hero_fashion_tip") {}

    void refresh(int /*templateId*/) {}
};

const RegisterWnd<qyHeroFationTipWnd> registered(showHeroFasionTipWnd);

}  // namespace
