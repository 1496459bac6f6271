#include "gamebase/widget/qyNetTipConnecting.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Keeps the player waiting while the account platform, the login server or the area server is asked.
class qyWaitMomentWnd : public qyBaseWnd {
public:
    qyWaitMomentWnd() : qyBaseWnd("common/wait_moment") {}

private:
    void onShown() override { circle_.setShown(true); }
    void onHidden() override { circle_.setShown(false); }

    qyNetTipConnecting circle_;
};

const RegisterWnd<qyWaitMomentWnd> registered(showWaitMomentWnd);

}  // namespace
