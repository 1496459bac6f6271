#include "base/util/ClientSettings.h"
#include "base/util/ConfigKey.h"
#include "base/util/qyGameCore.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/LinkToURL.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Asks what the player thinks of the game.
class qyAppComment : public qyBaseWnd {
public:
    qyAppComment() : qyBaseWnd("login/appcomment") {}

    void requestClose(CloseReason reason) override {
        countAnswer();
        qyBaseWnd::requestClose(reason);
    }

protected:
    void build() override {
        onTap("btnAdvice", [this] {
            qyUtil::LinkToURL(clientSetting("feedbackPage"));
            requestClose(CloseReason::Button);
        });
        onTap("btnComment", [this] {
            g_GlobalUtil->GameCallSDKFunction("appreview");
            requestClose(CloseReason::Button);
        });
    }

private:
    static void countAnswer() {
        qyGameCore& core = qyGameCore::Instance();
        core.setConfigValue(CONFIG_KEY_FIRST_APPCOMMENT,
                            toNumber(core.getConfigValue(CONFIG_KEY_FIRST_APPCOMMENT)) + 1);
    }
};

const RegisterWnd<qyAppComment> registered(showAppCommentWnd);

}  // namespace
