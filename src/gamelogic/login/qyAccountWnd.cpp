/*
 * Hosts the panels for signing in, phone numbers and the player's own account, and shows one at a
 * time. Panels send requests; the answers come back here as events, and the handlers choose the
 * next panel from the state in g_Login. Where a visitor would leave the account, a warning comes
 * first and the step put off waits in afterTelling_. show() also refreshes the panel, so code that
 * wants to keep typed text calls showAlone() instead.
 */
#include "gamelogic/login/qyAccountWnd.h"

#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/Events.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/channel/qyChannelUtil_Login.h"
#include "gamelogic/login/AccountPanel.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/login/accountRequests.h"
#include "gamelogic/scene/RegisterWnd.h"

static const RegisterWnd<qyAccountWnd> registered(showAccount, showSignIn);

qyAccountWnd::qyAccountWnd() : qyBaseWnd("login/account") {}
qyAccountWnd::~qyAccountWnd() = default;

void qyAccountWnd::build() {
    // All panels are made up front, so show() can rely on at() and onSecond() reaches hidden ones
    // too.
    for (const auto kinds : {signInPanels(), phonePanels(), ownAccountPanels()})
        for (const AccountPanelKind& kind : kinds) panels_[kind.panel] = kind.make(*this, kind.name);
    onTap("btnCancel", [this] { show(ELoginmoudle::Login); });

    using namespace qyGameEvent;
    on(Event_Account_Login, [this] { onLoginSuc(); });
    on(Event_Account_Register, [this] { onRegisterAck(); });
    on(Event_Account_VisitorReg_Ack, [this] { showReg(true); });
    // Who has stepped back from a slow answer has no use for a code any more, and no way on from its panel.
    on(Event_Account_Check, [this] {
        if (g_Login->accountCheckType != E_AccountCheckType::E_NONE) show(ELoginmoudle::InputVery);
    });
    on(Event_Account_CheckCode, [this] { onCheckCodeAck(); });
    on(Event_Account_BindPhone, accountRequests::signInAgain);
    on(Event_Account_Up, [this] { hide(); });
    on(Event_Account_Renewed,
       [this] { show(g_Login->tokenRefresh_ret ? ELoginmoudle::AcUpNormal : ELoginmoudle::Login); });
    // A visitor may have recovered another account's password and is still signed in as a visitor,
    // so the way to the sign-in passes the warning.
    on(Event_Account_ChangePwd,
       [this] { g_Login->isVisitor() ? changeAccount() : show(ELoginmoudle::Login); });
    show(ELoginmoudle::Login);
}

void qyAccountWnd::show(ELoginmoudle panel) {
    AccountPanel& shown = *panels_.at(panel);
    showAlone(shown.root());
    shown.refresh();
}

void qyAccountWnd::showCentre() {
    show(g_Login->shownName().empty() ? ELoginmoudle::Login : ELoginmoudle::AcCenter);
}

void qyAccountWnd::changeAccount() {
    // Forgets that this visitor was told, so the warning comes again. The account is left in the
    // step put off, and stays if the visitor turns back.
    toldVisitor_.clear();
    tellVisitorBefore([this] {
        qyChannelUtil_Login::leaveAccount();
        show(ELoginmoudle::Login);
    });
}

void qyAccountWnd::tellVisitorBefore(std::function<void()> next) {
    // Those who aren't visitors, or were told under the same sign-in name, go straight on.
    if (!g_Login->isVisitor() || toldVisitor_ == g_Login->signInName) return next();
    qyChannelUtil_Login::stopResuming();
    afterTelling_ = std::move(next);
    show(ELoginmoudle::LeaveVisitor);
}

void qyAccountWnd::onVisitorTold() {
    // Kept by name, so that another visitor on this device is warned as well.
    toldVisitor_ = g_Login->signInName;
    showAlone(panels_.at(ELoginmoudle::Login)->root());  // what was typed there stays should it be refused
    // Emptied before the call, so the step runs once and may itself put off another.
    std::exchange(afterTelling_, nullptr)();
}

void qyAccountWnd::showReg(bool quick) {
    quickReg_ = quick;
    // Stays set until onRegisterAck() clears it.
    if (quick) g_Login->visitor_use = true;
    show(ELoginmoudle::NormalReg);
}

void qyAccountWnd::showMsgPop(std::string text, std::function<void()> onSure) {
    setText("lbMsg", text);
    // onSure runs first, and the Login panel follows whatever it did.
    onTap("btnSure", [this, onSure = std::move(onSure)] {
        onSure();
        show(ELoginmoudle::Login);
    });
    showAlone(part("MsgPop"));
}

// Hidden panels get the tick as well, so the wait for a new code runs on while another panel is
// shown.
void qyAccountWnd::onSecond() {
    for (const auto& [id, panel] : panels_) panel->onSecond();
}

void qyAccountWnd::onLoginSuc() {
    // After a change of password the earlier sign-in still stands, and its ticket may be another account's.
    g_Login->bSendLoginServer = false;
    g_GlobalUtil->setLoginState(true);
    hide();
}

void qyAccountWnd::onRegisterAck() {
    g_Login->visitor_use = false;
    // A platform may give the token only to who signs in.
    if (const auto fresh = g_Login->asked) return accountRequests::signIn(*fresh);
    // Whoever registered with a phone number has one already, so the offer is for accounts
    // registered by name.
    const bool offersPhone = !g_IOSTSCheck && g_Login->account_type == E_AccountType::E_USER_NAME;
    if (offersPhone) return show(ELoginmoudle::BindMobile);
    accountRequests::signInAgain();
}

void qyAccountWnd::onCheckCodeAck() {
    switch (g_Login->accountCheckType) {
        case E_AccountCheckType::E_NONE:
            // The player has stepped back meanwhile, and the answer is dropped.
            return;
        case E_AccountCheckType::E_NORMAL_BIND:
            return accountRequests::bindPhone(E_QY_MSG_BINDPHONE);
        case E_AccountCheckType::E_MOBILE_UP:
            // A visitor needs a password to go with the number; a named account has one, so its
            // phone is bound at once.
            if (g_Login->accountUp_type == E_AccountUpPhone::E_Visitor) return show(ELoginmoudle::SetPwd);
            hide();
            return accountRequests::bindPhone(E_QY_MSG_AC_UP);
        default:
            return show(ELoginmoudle::SetPwd);
    }
}
