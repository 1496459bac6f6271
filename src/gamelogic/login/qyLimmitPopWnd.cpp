#include "gamebase/channel/qyGlobalUtil.h"
#include "gamelogic/channel/qyChannelUtil_Login.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Asks for the phone's permissions before the player signs in, and again after a refusal.
class qyLimmitPopWnd : public qyBaseWnd {
public:
    qyLimmitPopWnd() : qyBaseWnd("login/permissions") {}

protected:
    void build() override {
        onTap("btnSure", [this] {
            ask("req_permmisions");
            if (g_GlobalUtil->getTargetPlatform() == "win32") hide();
        });
        onTap("btnAgain", [] { ask("req_permmisions"); });
        onTap("btnSettings", [] { ask("gotoappsetting"); });
        for (const char* quit : {"btnQuit1", "btnQuit2"}) onTap(quit, [] { g_GlobalUtil->exitGame(); });
    }

    void onShown() override { showAlone(part("page1")); }

    /// The phone answers "agree" or "deny|1" when it may be asked again, else "deny|" and something else.
    void onSecond() override {
        const std::string answer = g_GlobalUtil->getStringValueByKey("permmision_ret");
        if (answer.empty()) return;
        g_GlobalUtil->delStringValueByKey("permmision_ret");
        if (answer == "agree") {
            hide();
            qyChannelUtil_Login::onSdkLogin();
        } else if (const std::string fields = answer + '|'; fields.starts_with("deny|")) {
            showAlone(part(fields.starts_with("deny|1|") ? "page2" : "page3"));
        }
    }

private:
    static void ask(const std::string& what) { g_GlobalUtil->GameCallSDKFunction("gameoption", what); }
};

const RegisterWnd<qyLimmitPopWnd> registered(showLimmitPop);

}  // namespace
