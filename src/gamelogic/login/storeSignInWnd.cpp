#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Signs in with the account of the phone's store: when no sign-in is stored, or when the stored one has
/// failed.
class StoreSignInWnd : public qyBaseWnd {
public:
    StoreSignInWnd() : qyBaseWnd("login/storesignin") {}

protected:
    void build() override {
        for (const char* store : {"btnGoogle", "btnApple"}) onTap(store, [this] { signIn(); });
        setShown("btnGoogle", g_GlobalUtil->getTargetPlatform() == "android");
        setShown("btnApple", g_GlobalUtil->getTargetPlatform() == "ios");
        arrange(part("choices"));
    }

private:
    void signIn() {
        hide();
        g_Login->bSendLoginServer = false;
        g_GlobalUtil->setLoginState(false);
        g_GlobalUtil->loginGame(ESdkLogin::Store);
    }
};

const RegisterWnd<StoreSignInWnd> registeredChange(showChangeAccount);
const RegisterWnd<StoreSignInWnd> registeredChoice(showSdkAccount);

}  // namespace
