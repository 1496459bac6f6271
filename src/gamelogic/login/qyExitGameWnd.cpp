#include "gamebase/channel/qyGlobalUtil.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Where the back key leads when nothing else is open.
class qyExitGameWnd : public qyBaseWnd {
public:
    qyExitGameWnd() : qyBaseWnd("login/exitgame") {}

protected:
    void build() override {
        onTap("btnLeftRed", [this] { hide(); });
        onTap("btnRightYellow", [this] {
            hide();
            g_GlobalUtil->exitGame();
        });
    }
};

const RegisterWnd<qyExitGameWnd> registered(showExitGameWnd);

}  // namespace
