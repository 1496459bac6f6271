/*
 * Makes the panels for a player who is signed in: the account centre, the change of password and
 * those that turn a visitor's account into a named one. Constructors wire the buttons, and
 * refresh() refills a panel when the host shows it. A button moves the host to another panel or
 * sends an account request, whose answer reaches the host window as an event. Buttons that lead to
 * the phone panels first set accountCheckType and accountUp_type in g_Login, which steer
 * everything that happens to the number there.
 */
#include "base/text/qyLanguage.h"
#include "base/util/ClientSettings.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/login/AccountPanel.h"
#include "gamelogic/login/accountRequests.h"

// What players can do with the account that they are signed in with.
namespace {

class qyAcCenterwnd : public AccountPanel {
public:
    qyAcCenterwnd(qyAccountWnd& wnd, const std::string& name) : AccountPanel(wnd, name) {
        onTap("btnBack", [this] { host.hide(); });
        onTap("btnChangeAc", [this] { host.changeAccount(); });
        onTap("btnChangePwd", [this] { host.show(ELoginmoudle::ChangePwd); });
        onTap("btnAcUp", [this] { onAcUp(); });
        onTap("btnUserHelp",
              [] { g_GlobalUtil->GameCallSDKFunction("openurl", clientSetting("accountHelpPage")); });
        setShown("phoneHint", !g_IOSTSCheck);
    }

    void refresh() override { setText("lbAccount", g_Login->shownName()); }

private:
    // Goes from the most complete account to the least: a bound phone leaves nothing to add,
    // neither phone nor name means a visitor, who gets the AcUp panel, and a name without a phone
    // goes on to the phone panels.
    void onAcUp() {
        if (!g_GlobalUtil->getLoginState()) return g_Bubble.bubbleInfo(10255);
        // Missing bind information counts as nothing bound, so such a player is treated as a
        // visitor.
        const auto bound = g_Login->bindInfo.value_or(BindInfo());
        if (!bound.bind_phone.empty()) return g_Bubble.bubbleInfo(getStringTable(10256) + bound.bind_phone);
        if (bound.bind_name.empty()) return host.show(ELoginmoudle::AcUp);
        // Both are set before show(), whose refresh() picks the title by the first. E_NAME later
        // has the phone bound as soon as the code is accepted, with no new password.
        g_Login->accountCheckType = E_AccountCheckType::E_MOBILE_UP;
        g_Login->accountUp_type = E_AccountUpPhone::E_NAME;
        host.show(ELoginmoudle::FindbackPwd);
    }
};

class qyAcChangePwd : public AccountPanel {
public:
    qyAcChangePwd(qyAccountWnd& wnd, const std::string& name) : AccountPanel(wnd, name) {
        bindPassword("oldPwd");
        bindPassword("newPwd");
        onTap("btnBack", [this] { host.hide(); });
        onTap("btnChange", [this] { onChange(); });
    }

    // Emptied at each showing, so that no password typed earlier is left in the fields.
    void refresh() override {
        type("oldPwd.edPwd", "");
        type("newPwd.edPwd", "");
    }

private:
    void onChange() {
        const std::string oldPassword = required("oldPwd.edPwd", 10257);
        // An empty string means that a field was refused. The new password isn't looked at until
        // the old one is there, so one tap doesn't lead to two complaints.
        const std::string newPassword = oldPassword.empty() ? "" : requiredNew("newPwd.edPwd", 10258);
        if (!newPassword.empty()) accountRequests::changePassword(oldPassword, newPassword);
    }
};

/// Lets a visitor type a name, but not in vain: another device may have ended the sign-in, also after the
/// game had begun.
void takeName(qyAccountWnd& host) {
    const auto signIn = g_Login->storedSignIn();
    // With no stored sign-in there is no token to renew, and the player has to sign in first.
    if (!signIn) return host.showSignIn();
    // The panel for the name isn't opened here: the host does that at Event_Account_Renewed if the
    // token was refreshed, and shows the sign-in otherwise.
    accountRequests::refreshToken(*signIn, E_QY_MSG_RENEW);
}

/// Tells a visitor why to become a registered player.
class qyAcUpwnd : public AccountPanel {
public:
    qyAcUpwnd(qyAccountWnd& wnd, const std::string& name) : AccountPanel(wnd, name) {
        onTap("btnNotNow", [this] { host.hide(); });
        onTap("btnBind", [this] { takeName(host); });
    }
};

/// Before a visitor leaves, whose account no list will offer.
class LeaveVisitorPanel : public AccountPanel {
public:
    LeaveVisitorPanel(qyAccountWnd& wnd, const std::string& name) : AccountPanel(wnd, name) {
        onTap("btnBack", [this] { host.hide(); });
        // Runs the step that tellVisitorBefore() has put off; btnBack hides the window without
        // running it.
        onTap("btnNoted", [this] { host.onVisitorTold(); });
        onTap("btnBind", [this] { takeName(host); });
    }

    void refresh() override { setText("lbAccount", g_Login->signInName); }
};

/// Gives a visitor's account a name and a password.
class qyAcUpNormal : public AccountPanel {
public:
    qyAcUpNormal(qyAccountWnd& wnd, const std::string& name) : AccountPanel(wnd, name) {
        bindPassword("pwd");
        onTap("btnBack", [this] { host.hide(); });
        onTap("btnComplete", [this] { onCompleteUp(); });
        onTap("btnMobileUp", [this] {
            g_Login->accountCheckType = E_AccountCheckType::E_MOBILE_UP;
            // E_Visitor makes the accepted code lead to the password panel, since this account has
            // no password yet.
            g_Login->accountUp_type = E_AccountUpPhone::E_Visitor;
            host.show(ELoginmoudle::FindbackPwd);
        });
    }

    void refresh() override { type("pwd.edPwd", ""); }

private:
    void onCompleteUp() {
        // Nothing is sent while newCredentials() gives no value.
        if (const auto typed = newCredentials())
            accountRequests::upgradeVisitor(*typed, E_AccountType::E_USER_NAME);
    }
};

// The host makes a panel from each row and finds it by the first value, so a panel without a row
// here can't be shown.
constexpr AccountPanelKind kPanels[] = {
    {ELoginmoudle::AcCenter, "AcCenter", makePanel<qyAcCenterwnd>},
    {ELoginmoudle::ChangePwd, "ChangePwd", makePanel<qyAcChangePwd>},
    {ELoginmoudle::AcUp, "AcUp", makePanel<qyAcUpwnd>},
    {ELoginmoudle::AcUpNormal, "AcUpNormal", makePanel<qyAcUpNormal>},
    {ELoginmoudle::LeaveVisitor, "LeaveVisitor", makePanel<LeaveVisitorPanel>},
};

}  // namespace

// The span points into the constant array above, which lives as long as the program.
std::span<const AccountPanelKind> ownAccountPanels() { return kPanels; }
