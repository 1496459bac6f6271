/*
 * Builds the requests to the account platform and sends them as signed forms. They go through
 * post, which leaves the credentials in g_Login->asked for the answer's handler, and the EPostKind
 * picks that handler. Several forms take the phone, the check code or the visitor's id from
 * g_Login, so these have to be set before the call.
 */
#include "gamelogic/login/accountRequests.h"

#include "base/util/ServerEnum.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/login/qyNetUrl.h"
#include "gamelogic/net/qyHttpMsgHandler.h"
#include "protocol/SignedForm.h"

namespace {

using platform::Form;

/// Which device asks; some operations also say how the player came to the game.
Form device() {
    return {{"device", g_Login->device},
            {"device_uuid", g_Login->device_uuid},
            {"os", g_Login->os},
            {"os_vers", g_Login->os_vers}};
}
Form origin() {
    Form form = device();
    form["source"] = "";
    return form;
}

Form signedInAccount() {
    return {{"userid", g_GlobalUtil->getUserId()}, {"token", g_GlobalUtil->getUserToken()}};
}

std::string number(E_AccountType type) { return std::to_string(toServer(type)); }
std::string phoneType() { return number(E_AccountType::E_PHONE); }

/// With the credentials that will count if the platform agrees.
void post(EPostKind kind, std::string_view path, Form fields, Form more = {},
          std::optional<Credentials> asked = {}) {
    // Assigned on each request, even with nothing, so that the answer to a request without
    // credentials can't take over those of an earlier one.
    g_Login->asked = std::move(asked);
    fields.merge(more);
    // Added before signForm, so that the signature covers it too.
    fields["appid"] = clientSetting("appId");
    g_HttpMsgHandler->sendPostMsg(g_NetUrl->qy_account_api + std::string(path),
                                  signForm(fields, clientSetting("appSecret")), kind);
}

}  // namespace

void accountRequests::signIn(const Credentials& typed) {
    post(E_QY_MSG_LOGIN, "/user/login",
         {{"account", typed.account}, {"password", typed.password}, {"check_code", g_Login->check_code}},
         origin(), typed);
}

// Uses the name and password kept in g_Login, not what stands in a box.
void accountRequests::signInAgain() { signIn({g_Login->signInName, g_Login->pwd}); }

void accountRequests::refreshToken(const StoredSignIn& signIn, EPostKind kind) {
    // No credentials are handed on, so the answer saves the account as it is. The handlers for
    // refreshing and renewing differ only in their event, which the kind decides.
    post(kind, "/auth1/refresh_token", {{"userid", signIn.userId}, {"token", signIn.token}}, device());
}

void accountRequests::reserveVisitor() { post(E_QY_MSG_VISITOR, "/user/fast_reg1", origin()); }

void accountRequests::nameVisitor(const Credentials& typed) {
    g_Login->visitor_use = false;  // Should the answer get lost, it may be taken: the next gets another.
    Form proof;
    // The visitor's id and token come from the answer to reserveVisitor. Without a token the field
    // is left out, not sent empty.
    if (!g_Login->fast_token.empty()) proof["token"] = g_Login->fast_token;
    post(E_QY_MSG_REG, "/user/fast_reg2",
         {{"userid", g_Login->userId}, {"account", typed.account}, {"password", typed.password}},
         std::move(proof), typed);
}

void accountRequests::registerAccount(const Credentials& typed) {
    post(E_QY_MSG_REG, "/user/register",
         {{"account", typed.account},
          {"password", typed.password},
          {"account_type", number(g_Login->account_type)},
          {"check_code", g_Login->check_code}},
         origin(), typed);
}

void accountRequests::checkPhone(const std::string& phone) {
    post(E_QY_MSG_AC_CHECK, "/user/check_account",
         {{"account", phone}, {"account_type", phoneType()}, {"check_code", ""}});
}

void accountRequests::verifySmsCode() {
    const bool isApple = g_GlobalUtil->getTargetPlatform() == "ios";
    post(E_QY_MSG_VERIFY, isApple ? "/sms/verifyIOS" : "/sms/verify",
         {{"zone", "86"},
          {"phone", g_Login->phoneregAc},
          {"sms_key", g_GlobalUtil->getStringValueByKey("SMS_APPKEY")},
          {"check_code", g_Login->check_code}});
}

void accountRequests::bindPhone(EPostKind kind) {
    post(kind, "/user/account_bind",
         {{"account", g_Login->phoneregAc},
          {"account_type", phoneType()},
          {"check_code", g_Login->check_code}},
         signedInAccount());
}

void accountRequests::upgradeVisitor(const Credentials& typed, E_AccountType kind) {
    Form fields = signedInAccount();
    fields.merge(origin());
    // The check code goes along only for a phone. For another kind of account the field is sent
    // empty, so a code left in g_Login isn't passed on.
    post(E_QY_MSG_AC_UP, "/user/visitor_bind",
         {{"bind_type", "1"},
          {"account", typed.account},
          {"password", typed.password},
          {"account_type", number(kind)},
          {"check_code", kind == E_AccountType::E_PHONE ? g_Login->check_code : ""}},
         std::move(fields), typed);
}

void accountRequests::resetPassword(const Credentials& typed) {
    // On agreement the handler signs in at once with the credentials given here, so they must hold
    // the new password.
    post(E_QY_MSG_FINDBACKPWD, "/user/reset_pass",
         {{"account", typed.account},
          {"password", typed.password},
          {"account_type", phoneType()},
          {"check_code", g_Login->check_code}},
         device(), typed);
}

void accountRequests::changePassword(const std::string& oldPassword, const std::string& newPassword) {
    // The form tells the account by userid and token alone. signInName is joined to the new
    // password just for g_Login->asked, to be taken over on agreement.
    post(E_QY_MSG_CHANGEPWD, "/user/edit_pass", {{"old_pass", oldPassword}, {"new_pass", newPassword}},
         signedInAccount(), Credentials{g_Login->signInName, newPassword});
}
