#include "base/text/qyLanguage.h"
#include "gamebase/window/RowList.h"
#include "gamecore/login/SavedAccounts.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/login/AccountPanel.h"
#include "gamelogic/login/accountRequests.h"

// Signing in and registering.
namespace {

/// Panels that ask for a name and a password to sign in with.
class CredentialsPanel : public AccountPanel {
protected:
    using AccountPanel::AccountPanel;
    static bool take(const std::optional<Credentials>& typed) {
        if (!typed) return false;
        g_Login->account = typed->account;
        g_Login->pwd = typed->password;
        return true;
    }
};

/// Signs in with a name and a password, which an account used before fills in.
class qyAcLoginNormal : public CredentialsPanel {
public:
    qyAcLoginNormal(qyAccountWnd& wnd, const std::string& name) : CredentialsPanel(wnd, name) {
        bindPassword("pwd");
        onTap("btnLogin", [this] { onLogin(); });
        onTap("btnFastlogin", [this] { onFastlogin(); });
        onTap("btnMobileReg", [this] { usePhone(E_AccountCheckType::E_NORMAL_MOB_REG); });
        onTap("btnFindBackPwd", [this] { usePhone(E_AccountCheckType::E_FINDBACK_PWD); });
        onTap("btnPull", [this] { openList(!part("pull").isVisible()); });
        for (const char* button : {"btnMobileReg", "btnFindBackPwd"}) setShown(button, !g_IOSTSCheck);
    }

    void refresh() override {
        type("edAccount", g_Login->username);
        openList(false);
    }

private:
    void onLogin() {
        if (!take(typedCredentials())) return;
        openList(false);
        accountRequests::signIn();
    }

    void onFastlogin() {
        openList(false);
        if (g_Login->visitor_use) return host.showReg(true);
        accountRequests::reserveVisitor();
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
                host.showMsgPop(getStringTable(11185), [account] { delLocalAccount(account); });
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
class qyAcRegNormal : public CredentialsPanel {
public:
    qyAcRegNormal(qyAccountWnd& wnd, const std::string& name) : CredentialsPanel(wnd, name) {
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
    }

private:
    void onReg() {
        if (!take(newCredentials(host.isQuickReg() ? g_Login->fast_name : ""))) return;
        if (host.isQuickReg()) return accountRequests::nameVisitor();
        g_Login->account_type = E_AccountType::E_USER_NAME;
        accountRequests::registerAccount();
    }
};

constexpr AccountPanelKind kPanels[] = {
    {ELoginmoudle::Login, "Login", makePanel<qyAcLoginNormal>},
    {ELoginmoudle::NormalReg, "NormalReg", makePanel<qyAcRegNormal>},
};

}  // namespace

std::span<const AccountPanelKind> signInPanels() { return kPanels; }
