#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/util/ClientSettings.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Leads to the store when the application is too old.
class qyAppUpdateTip : public qyBaseWnd {
public:
    qyAppUpdateTip() : qyBaseWnd("appupdate") {}

protected:
    void build() override {
        onTap("btnLeft", [this] { hide(); });
        onTap("btnRight", [this] {
            hide();
            g_GlobalUtil->GameCallSDKFunction("openurl", clientSetting("storePage"));
        });
    }
};

const RegisterWnd<qyAppUpdateTip> registered("qyAppUpdateTip");

}  // namespace
