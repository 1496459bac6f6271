#include "base/util/ClientSettings.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Leads to the store when the application is too old.
class qyAppUpdateTip : public qyBaseWnd {
public:
    qyAppUpdateTip() : qyBaseWnd("login/appupdate") {}

protected:
    void build() override {
        onTap("btnLeft", [this] { hide(); });
        onTap("btnRight", [this] {
            hide();
            g_GlobalUtil->GameCallSDKFunction("openurl", clientSetting("storePage"));
        });
    }
};

const RegisterWnd<qyAppUpdateTip> registered(showAppUpdateWnd);

}  // namespace
