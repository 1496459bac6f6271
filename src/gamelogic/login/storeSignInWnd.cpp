#include "base/util/ClientSettings.h"
#include "base/util/ConfigKey.h"
#include "base/util/qyGameCore.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/channel/qyChannelUtil_Login.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/login/loginServerMessages.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Signs in with the account of the phone's store.
class StoreSignInWnd : public qyBaseWnd {
public:
    StoreSignInWnd() : qyBaseWnd("login/storesignin") {}

protected:
    void build() override {
        for (const char* store : {"btnGoogle", "btnApple"}) {
            onTap(store, [this] {
                hide();
                signIn();
            });
        }
        onTap("btnVisitor", [this] {
            hide();
            LS_VisitorInit_Req();
        });
    }

    void onShown() override {
        setShown("btnGoogle", g_GlobalUtil->getTargetPlatform() == "android");
        setShown("btnApple", g_GlobalUtil->getTargetPlatform() == "ios");
        setShown("btnVisitor", isForGuests() && !clientSetting("visitorInit").empty());
        arrange(part("choices"));
    }

private:
    virtual void signIn() = 0;
    virtual bool isForGuests() const = 0;
};

/// When the stored sign-in has failed: another account takes its place.
class qyAccountChange : public StoreSignInWnd {
    void signIn() override {
        qyChannelUtil_Login::leaveAccount();
        g_GlobalUtil->loginGame(ESdkLogin::Store);
    }
    bool isForGuests() const override { return false; }
};

/// When none is stored: whoever has no account of the store comes in as a guest.
class qyAccountSdkPop : public StoreSignInWnd {
    void signIn() override { g_GlobalUtil->loginGame(ESdkLogin::Store); }
    bool isForGuests() const override {
        const auto& stored = qyGameCore::Instance();
        return stored.getConfigValue(CONFIG_KEY_USERID).empty() ||
               stored.getConfigValue(CONFIG_KEY_TOKEN).empty();
    }
};

const RegisterWnd<qyAccountChange> registeredChange(showChangeAccount);
const RegisterWnd<qyAccountSdkPop> registeredChoice(showSdkAccount);

}  // namespace
