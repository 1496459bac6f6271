#pragma once
#include "gamebase/window/qyBaseWnd.h"

class AccountPanel;

/// The panels of the account window, by their names in its layout.
enum class ELoginmoudle {
    Login,
    NormalReg,
    BindMobile,
    FindbackPwd,
    InputVery,
    SetPwd,
    AcUp,
    AcUpNormal,
    LeaveVisitor,
    AcCenter,
    ChangePwd,
    MsgPop,
};

/// The player's entrance to the game's own account platform: one panel at a time leads through signing in,
/// registering, getting a password back and binding a phone. Where a panel leads to goes by the platform's
/// answers and by what the phone number is for (`qyLogin::accountCheckType`).
class qyAccountWnd : public qyBaseWnd {
public:
    qyAccountWnd();
    ~qyAccountWnd() override;

    using qyBaseWnd::show;
    void show(ELoginmoudle panel);
    void showSignIn() { show(ELoginmoudle::Login); }
    /// What the player can do with their account; who has none signs in first.
    void showCentre();
    /// Lets somebody else sign in.
    void changeAccount();
    /// Whatever puts somebody else in the place of a visitor comes after telling how to come back.
    void tellVisitorBefore(std::function<void()> next);
    void onVisitorTold();
    /// The registration panel for the name handed out to a visitor, or for a name of the player's own.
    void showReg(bool quick);
    bool isQuickReg() const { return quickReg_; }
    /// Asks before it does something; then comes the sign-in panel.
    void showMsgPop(std::string text, std::function<void()> onSure);
    /// Counts down to the next code by SMS.
    void onSecond() override;

protected:
    void build() override;

private:
    void onLoginSuc();
    void onRegisterAck();
    void onCheckCodeAck();

    std::map<ELoginmoudle, std::unique_ptr<AccountPanel>> panels_;
    bool quickReg_ = true;
    std::string toldVisitor_;
    std::function<void()> afterTelling_;
};
