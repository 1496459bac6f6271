#include "base/text/qyLanguage.h"
#include "gamebase/window/RowList.h"
#include "gamecore/login/SavedAccounts.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/channel/qyChannelUtil_Login.h"
#include "gamelogic/login/AccountPanel.h"
#include "gamelogic/login/accountRequests.h"

// Signing in and registering.
namespace {

/// Signs in with a name and a password, which an account used before fills in.
class qyAcLoginNormal : public AccountPanel {
public:
    qyAcLoginNormal(qyAccountWnd& wnd, const std::string& name) : AccountPanel(wnd, name) {
        bindPassword("pwd");
        onTap("btnLogin", [this] { onLogin(); });
        onTap("btnFastlogin", [this] { onFastlogin(); });
        onTap("btnMobileReg",
              [this] { host.tellVisitorBefore([this] { usePhone(E_AccountCheckType::E_NORMAL_MOB_REG); }); });
        onTap("btnFindBackPwd", [this] { usePhone(E_AccountCheckType::E_FINDBACK_PWD); });
        onTap("btnPull", [this] { openList(!part("pull").isVisible()); });
        for (const char* button : {"btnMobileReg", "btnFindBackPwd"}) setShown(button, !g_IOSTSCheck);
    }

    void refresh() override {
        type("edAccount", g_Login->shownName());
        type("pwd.edPwd", "");  // whoever comes now may be somebody else
        openList(false);
    }

private:
    void onLogin() {
        const auto typed = typedCredentials();
        if (!typed) return;
        openList(false);
        const bool isSame = typed->account == g_Login->signInName || typed->account == g_Login->username;
        if (isSame) return accountRequests::signIn(*typed);
        host.tellVisitorBefore([typed] { accountRequests::signIn(*typed); });
    }

    void onFastlogin() {
        openList(false);
        host.tellVisitorBefore([this] {
            if (g_Login->visitor_use) return host.showReg(true);
            accountRequests::reserveVisitor();
        });
    }

    void usePhone(E_AccountCheckType purpose) {
        g_Login->accountCheckType = purpose;
        host.show(ELoginmoudle::FindbackPwd);
    }

    /// Offers the accounts used before.
    void openList(bool open) {
        setShown("pull", open);
        if (!open) return;
        part<RowList>("saved").fill(getLocalAccount(), [this](Row& row, const SavedAccount& entry) {
            row.setText("lbAccount", entry.account);
            row.onTap("btnSel", [this, entry] { choose(entry); });
            row.onTap("btnDel", [this, account = entry.account] {
                host.showMsgPop(getStringTable(11185), [account] {
                    if (g_Login->forgetAccount(account)) qyChannelUtil_Login::leaveAccount();
                });
            });
        });
    }

    void choose(const SavedAccount& entry) {
        type("edAccount", entry.account);
        type("pwd.edPwd", entry.pwd);
        openList(false);
    }
};

/// Registers the name handed out to a visitor, or one of the player's own.
class qyAcRegNormal : public AccountPanel {
public:
    qyAcRegNormal(qyAccountWnd& wnd, const std::string& name) : AccountPanel(wnd, name) {
        bindPassword("pwd");
        onTap("btnBack", [this] { host.show(ELoginmoudle::Login); });
        onTap("btnReg", [this] { onReg(); });
        onTap("btnMobileReg", [this] {
            g_Login->accountCheckType = E_AccountCheckType::E_MOBILE_REG;
            host.show(ELoginmoudle::FindbackPwd);
        });
        setShown("btnMobileReg", !g_IOSTSCheck);
    }

    void refresh() override {
        if (host.isQuickReg()) type("edAccount", g_Login->fast_name);
        type("pwd.edPwd", "");
    }

private:
    void onReg() {
        const std::string& handedOut = g_Login->fast_name;
        const auto typed = newCredentials(handedOut);
        if (!typed) return;
        // Still the one that was handed out, also after a look at the phone's panel: only the visitor may
        // have it.
        if (host.isQuickReg() || typed->account == handedOut) return accountRequests::nameVisitor(*typed);
        g_Login->account_type = E_AccountType::E_USER_NAME;
        accountRequests::registerAccount(*typed);
    }
};

constexpr AccountPanelKind kPanels[] = {
    {ELoginmoudle::Login, "Login", makePanel<qyAcLoginNormal>},
    {ELoginmoudle::NormalReg, "NormalReg", makePanel<qyAcRegNormal>},
};

}  // namespace

std::span<const AccountPanelKind> signInPanels() { return kPanels; }
