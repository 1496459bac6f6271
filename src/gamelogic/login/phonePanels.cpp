/*
 * Takes a phone number through entry, proof by code and choice of a password, and offers binding
 * after a registration by name. The panels share the number and the code through phoneregAc and
 * check_code in g_Login, where the requests find them too. After most steps a panel just sends a
 * request, and the host opens the next panel when the answering event arrives. The purpose has to
 * be set before a panel is shown, because refresh() picks titles and captions by it.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/login/AccountPanel.h"
#include "gamelogic/login/accountRequests.h"

// The way of a phone number: it is typed in, proved with a code, and gets a password. What for is in
// `qyLogin::accountCheckType`.
namespace {

using Check = E_AccountCheckType;

constexpr int kSecondsBetweenCodes = 60;

/// The interface text for what the phone number is for; 0 where there is none.
struct TextFor {
    Check purpose;
    int text;
};
// Finds the row for the present purpose. For E_MOBILE_UP the titles below give 11184;
// E_NORMAL_BIND has no row there, so the result is 0 and the title stays as it was.
int textFor(std::span<const TextFor> texts) {
    const auto found = std::ranges::find(texts, g_Login->accountCheckType, &TextFor::purpose);
    return found == texts.end() ? 0 : found->text;
}

// The two purposes differ in where Back on the number panel leads: E_MOBILE_REG to the
// registration, E_NORMAL_MOB_REG to the sign-in.
bool isRegistering() {
    return g_Login->accountCheckType == Check::E_MOBILE_REG ||
           g_Login->accountCheckType == Check::E_NORMAL_MOB_REG;
}

/// The number that everything else is about.
class qyAcFindpwdBack : public AccountPanel {
public:
    qyAcFindpwdBack(qyAccountWnd& wnd, const std::string& name) : AccountPanel(wnd, name) {
        onTap("btnBack", [this] { onBack(); });
        onTap("btnNext", [this] { onNext(); });
        onTap("btnKnow", [this] { host.hide(); });
        onTap("btnOther", [this] { askForPhone(true); });
    }

    void refresh() override {
        static constexpr TextFor kTitles[] = {{Check::E_MOBILE_REG, 11182},
                                              {Check::E_NORMAL_MOB_REG, 11182},
                                              {Check::E_FINDBACK_PWD, 11183},
                                              {Check::E_MOBILE_UP, 11184}};
        if (const int title = textFor(kTitles)) setText("lbTitle", getStringTable(title));
        // The entry is hidden in one case: the password of the last account is to be recovered and
        // no phone is bound to it. The order of the terms matters, as bindInfo may be read only
        // after isForLastAccount() has found it present.
        askForPhone(g_Login->accountCheckType != Check::E_FINDBACK_PWD || !isForLastAccount() ||
                    !g_Login->bindInfo->bind_phone.empty());
    }

private:
    /// Only of that one it is known whether it has a phone.
    bool isForLastAccount() {
        // The account meant is the one whose name still stands in the field of the Login panel.
        return g_Login->bindInfo && host.part<EditBox>("Login.edAccount").text() == g_Login->shownName();
    }

    void askForPhone(bool asks) {
        setShown("notBound", !asks);
        setShown("phoneGroup", asks);
    }

    void onNext() {
        const std::string phone = required("edPhone", 10259);
        if (phone.empty()) return;
        if (toNumber(phone) == 0) return g_Bubble.bubbleInfo(13141);
        // Stored before the ways part: both lead to the code panel, which asks for no code while
        // the number is empty.
        g_Login->phoneregAc = phone;
        // Recovery goes to the code panel without checkPhone(); the other purposes wait for the
        // answer to it.
        if (g_Login->accountCheckType == Check::E_FINDBACK_PWD)  // another account's: a visitor has no phone
            return host.tellVisitorBefore([this] { host.show(ELoginmoudle::InputVery); });
        accountRequests::checkPhone(phone);
    }

    void onBack() {
        // An upgrade was started by a player who is signed in, so Back closes the window instead
        // of showing the sign-in.
        if (g_Login->accountCheckType == Check::E_MOBILE_UP) return host.hide();
        // Reads the purpose and clears it in one step. Once it is E_NONE, a late answer to
        // checkPhone() no longer opens the code panel.
        if (std::exchange(g_Login->accountCheckType, Check::E_NONE) == Check::E_MOBILE_REG)
            return host.showReg(false);
        host.show(ELoginmoudle::Login);
    }
};

/// The code that was sent to it.
class qyAcInputVrifyWnd : public AccountPanel {
public:
    qyAcInputVrifyWnd(qyAccountWnd& wnd, const std::string& name) : AccountPanel(wnd, name) {
        onTap("btnBack", [this] { onBack(); });
        onTap("btnGet", [this] { onGetVrify(); });
        onTap("btnNext", [this] { onNext(); });
    }

    void refresh() override {
        // Each showing of the panel asks for a new code and starts the wait afresh.
        onGetVrify();
        type("edCode", "");
        setText("lbDesc", formatText(10786, g_Login->phoneregAc));
        // With E_NAME the code completes the upgrade, so the button says so; a visitor still has
        // to choose a password and reads "next step".
        const bool isNamed = g_Login->accountUp_type == E_AccountUpPhone::E_NAME;
        const TextFor captions[] = {{Check::E_NORMAL_BIND, 11178},
                                    {Check::E_MOBILE_UP, isNamed ? 11179 : texts::NextStep}};
        const int caption = textFor(captions);
        part<Button>("btnNext").setTitle(getStringTable(caption ? caption : texts::NextStep));
    }

    // The disabled button marks a running wait. After a request the count is 60: the first tick
    // shows 60 and leaves 59, the sixtieth shows 1 and leaves 0, and the one after that restores
    // the title and enables the button.
    void onSecond() override {
        if (part<Button>("btnGet").isEnabled()) return;
        const std::string left = formatText(10788, cdCount_);
        part<Button>("btnGet").setTitle(cdCount_ > 0 ? left : getStringTable(10787));
        part<Button>("btnGet").setEnabled(cdCount_ == 0);
        if (cdCount_ > 0) --cdCount_;
    }

private:
    void onGetVrify() {
        if (g_Login->phoneregAc.empty()) return;
        cdCount_ = kSecondsBetweenCodes;
        part<Button>("btnGet").setEnabled(false);
        g_GlobalUtil->GameCallSDKFunction("getVrify", g_Login->phoneregAc);
    }

    void onNext() {
        const std::string code = required("edCode", 10261);
        if (code.empty()) return;
        // verifySmsCode() takes no arguments, so the code has to be in g_Login before the call.
        g_Login->check_code = code;
        accountRequests::verifySmsCode();
    }

    void onBack() {
        if (g_Login->accountCheckType == Check::E_NONE) return;
        // Back leads to where the number was typed: the binding offer has a field of its own, the
        // other purposes use FindbackPwd.
        const bool isBinding = g_Login->accountCheckType == Check::E_NORMAL_BIND;
        host.show(isBinding ? ELoginmoudle::BindMobile : ELoginmoudle::FindbackPwd);
    }

    int cdCount_ = 0;
};

/// The password that goes with it.
class qyAcSetPwd : public AccountPanel {
public:
    qyAcSetPwd(qyAccountWnd& wnd, const std::string& name) : AccountPanel(wnd, name) {
        bindPassword("pwd");
        // A registration goes back to the number itself. The others return to the code panel,
        // which sends for another code when shown.
        onTap("btnBack",
              [this] { host.show(isRegistering() ? ELoginmoudle::FindbackPwd : ELoginmoudle::InputVery); });
        onTap("btnComplete", [this] { complete(); });
    }

    void refresh() override {
        type("pwd.edPwd", "");
        static constexpr TextFor kCaptions[] = {{Check::E_MOBILE_REG, 11180},
                                                {Check::E_NORMAL_MOB_REG, 11180},
                                                {Check::E_FINDBACK_PWD, 11181},
                                                {Check::E_MOBILE_UP, 11179}};
        if (const int caption = textFor(kCaptions))
            part<Button>("btnComplete").setTitle(getStringTable(caption));
    }

private:
    void complete() {
        // Trimmed as at every sign-in, where a password with blanks around it could never be typed again.
        const std::string password = requiredNew("pwd.edPwd", texts::TypePassword);
        if (password.empty()) return;
        const Credentials typed{g_Login->phoneregAc, password};
        // The upgrade has its own request, which is told the account type directly, so
        // account_type stays untouched.
        if (g_Login->accountCheckType == Check::E_MOBILE_UP)
            return accountRequests::upgradeVisitor(typed, E_AccountType::E_PHONE);
        // onRegisterAck() reads this: an account registered by phone isn't offered the binding of
        // a phone.
        g_Login->account_type = E_AccountType::E_PHONE;
        if (isRegistering()) return accountRequests::registerAccount(typed);
        accountRequests::resetPassword(typed);
    }
};

/// Offered to whom has just registered by name.
class qyAcBindMobile : public AccountPanel {
public:
    qyAcBindMobile(qyAccountWnd& wnd, const std::string& name) : AccountPanel(wnd, name) {
        // Declining leads to the same sign-in that follows a successful binding.
        onTap("btnNotNow", accountRequests::signInAgain);
        onTap("btnBind", [this] { bindNow(); });
    }

private:
    void bindNow() {
        const std::string phone = required("edPhone", 10254);
        if (phone.empty()) return;
        // Makes the host bind the number once the code is accepted, and Back on the code panel
        // return here.
        g_Login->accountCheckType = Check::E_NORMAL_BIND;
        g_Login->phoneregAc = phone;
        // A code from an earlier errand mustn't go along with this number.
        g_Login->check_code.clear();
        accountRequests::checkPhone(phone);
    }
};

constexpr AccountPanelKind kPanels[] = {
    {ELoginmoudle::FindbackPwd, "FindbackPwd", makePanel<qyAcFindpwdBack>},
    {ELoginmoudle::InputVery, "InputVery", makePanel<qyAcInputVrifyWnd>},
    {ELoginmoudle::SetPwd, "SetPwd", makePanel<qyAcSetPwd>},
    {ELoginmoudle::BindMobile, "BindMobile", makePanel<qyAcBindMobile>},
};

}  // namespace

std::span<const AccountPanelKind> phonePanels() { return kPanels; }
