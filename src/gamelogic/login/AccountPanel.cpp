/*
 * Reads and checks what the player types in the panels of the account window. The checks build on
 * one another, from the trimmed text of a box up to a full pair of credentials. A check that fails
 * shows its bubble at once and returns an empty value, so callers just stop.
 */
#include "gamelogic/login/AccountPanel.h"

#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"

namespace {

bool hasRightLength(const std::string& text) {
    constexpr std::size_t kShortest = 6, kLongest = 16;
    return text.size() >= kShortest && text.size() <= kLongest;
}

}  // namespace

AccountPanel::AccountPanel(qyAccountWnd& wnd, const std::string& name) : Parts(wnd.part(name)), host(wnd) {}

std::string AccountPanel::typed(std::string_view edit) {
    return std::string(trimmed(part<EditBox>(edit).text()));
}

std::string AccountPanel::required(std::string_view edit, int missing) {
    std::string text = typed(edit);
    if (text.empty()) g_Bubble.bubbleInfo(missing);
    return text;
}

std::optional<Credentials> AccountPanel::typedCredentials() {
    const std::string account = required("edAccount", 10262);
    // The password is asked for only once there is an account name, so the player gets one message
    // at a time.
    const std::string password = account.empty() ? "" : required("pwd.edPwd", texts::TypePassword);
    if (password.empty()) return std::nullopt;
    return Credentials{account, password};
}

std::string AccountPanel::requiredNew(std::string_view edit, int missing) {
    constexpr int kSixToSixteen = 10264;
    const std::string password = required(edit, missing);
    if (password.empty() || hasRightLength(password)) return password;
    g_Bubble.bubbleInfo(kSixToSixteen);
    return "";
}

std::optional<Credentials> AccountPanel::newCredentials(std::string_view handedOut) {
    constexpr int kLettersOrDigits = 10266;
    const std::string account = required("edAccount", 10262);
    if (account.empty()) return std::nullopt;
    // std::isalnum is undefined for negative values other than EOF, so bytes above 127 need the
    // cast.
    const bool isPlain = std::ranges::all_of(
        account, [](char sign) { return std::isalnum(static_cast<unsigned char>(sign)) != 0; });
    // A handed-out name skips both rules. Otherwise player_1 fails for its underscore and abc1 for
    // its length of 4.
    if (account != handedOut && !(isPlain && hasRightLength(account))) {
        g_Bubble.bubbleInfo(kLettersOrDigits);
        return std::nullopt;
    }
    const std::string password = requiredNew("pwd.edPwd", texts::TypePassword);
    if (password.empty()) return std::nullopt;
    return Credentials{account, password};
}

void AccountPanel::bindPassword(const std::string& field) {
    // isPlain lives in the handler and starts as false, so the box has to start hidden as well.
    onTap(field + ".btnEye", [this, field, isPlain = false]() mutable {
        isPlain = !isPlain;
        part<EditBox>(field + ".edPwd")
            .setInputMode(isPlain ? engine::InputMode::Any : engine::InputMode::Password);
        setPicture(field + ".spEye",
                   isPlain ? "image/login/login/lg_eye1.png" : "image/login/login/lg_eye.png");
    });
}
