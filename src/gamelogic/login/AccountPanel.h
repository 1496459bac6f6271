#pragma once
#include "gamecore/login/qyLogin.h"
#include "gamelogic/login/qyAccountWnd.h"

/// A panel of the account window.
class AccountPanel : public Parts {
public:
    /// Takes the part of the window's layout that has the name.
    AccountPanel(qyAccountWnd& wnd, const std::string& name);
    virtual ~AccountPanel() = default;
    /// Each time it is shown.
    virtual void refresh() {}
    virtual void onSecond() {}

protected:
    /// What stands in an edit box, without the blanks around it.
    std::string typed(std::string_view edit);
    /// The same. Where there is nothing, the player is told what is missing.
    std::string required(std::string_view edit, int missing);
    /// An account name and a password, when both are there.
    std::optional<Credentials> typedCredentials();
    /// The same for a new account, when both are as the boxes ask for. A name that the platform itself has
    /// handed out is good as it is.
    std::optional<Credentials> newCredentials(std::string_view handedOut = "");
    /// Empty, and the player told why, for one that isn't as the box asks for.
    std::string requiredNew(std::string_view edit, int missing);
    void type(std::string_view edit, std::string_view text) { part<EditBox>(edit).setText(text); }
    /// Lets the eye beside a password show and hide it.
    void bindPassword(const std::string& field);

    qyAccountWnd& host;
};

/// The panels stand in files by what they are for; each file has a table of its own.
struct AccountPanelKind {
    ELoginmoudle panel;
    /// In the layout.
    const char* name;
    std::unique_ptr<AccountPanel> (*make)(qyAccountWnd& wnd, const std::string& name);
};
template <class Panel>
std::unique_ptr<AccountPanel> makePanel(qyAccountWnd& wnd, const std::string& name) {
    return std::make_unique<Panel>(wnd, name);
}
std::span<const AccountPanelKind> signInPanels();
std::span<const AccountPanelKind> phonePanels();
std::span<const AccountPanelKind> ownAccountPanels();
