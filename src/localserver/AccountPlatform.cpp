/*
 * Answers the account requests of the client: sign-in, registration, visitor accounts and token
 * renewal. The answer method checks the signed form, lets serve pick the operation by path, saves
 * the accounts if it succeeded, and wraps the result in JSON with status, message and data.
 * Operations return either a value or an error code and leave saving to answer. Client reports
 * take a shorter way: they are verified and acknowledged, but never reach an operation.
 */
#include "localserver/AccountPlatform.h"

#include "gamebase/data/Json.h"
#include "gamebase/text/qyLanguage.h"
#include "gamebase/util/ClientSettings.h"
#include "localserver/Secrets.h"
#include "localserver/ServerTime.h"
#include "protocol/SignedForm.h"

namespace {

constexpr std::string_view kReportPath = "/report_lite/client_report";
// Thirty days, which makes 2,592,000 seconds.
constexpr int kTokenSeconds = 30 * 24 * 3600;

// A missing field reads like an empty one, so a single check for empty covers both.
std::string field(const platform::Form& form, std::string_view name) {
    const auto found = form.find(name);
    return found == form.end() ? "" : found->second;
}

// The expiry is a point in server time, sent as text. A visitor's made-up name isn't reported as a
// bound one.
Value signedIn(const Account& account, std::string token) {
    return Value::record({{"userid", account.UserId},
                          {"token", std::move(token)},
                          {"expire", std::to_string(serverTime() + kTokenSeconds)},
                          {"bind_name", account.IsVisitor ? "" : account.Name},
                          {"bind_email", ""},
                          {"bind_phone", ""}});
}

// Overwrites the account's password and issues a new token, so callers must have settled
// beforehand that the request may do this. Only the hash of the password is kept.
Value signedInWith(Account& account, std::string_view newPassword) {
    account.Password = hashPassword(newPassword);
    return signedIn(account, issueSecret(account.Token));
}

}  // namespace

std::string AccountPlatform::answer(std::string_view path, std::string_view body) {
    const bool isReport = path == kReportPath;
    // Reports are signed with another salt and in another manner, so the path has to be looked at
    // before the form can be opened.
    const auto form = isReport ? openSignedForm(body, clientSetting("reportSalt"), SignedValues::Plain)
                               : openSignedForm(body, clientSetting("appSecret"));
    // A form that can't be opened is refused before its path is served.
    const Reply reply = !form      ? Reply(EErrorCode::IllegalRequest)
                        : isReport ? Reply(Value::record())
                                   : serve(path, *form);
    // Saving comes before the answer is written, so that the client isn't told of a token or user
    // id before the accounts are saved. Refusals and reports save nothing.
    if (!reply.refusal && !isReport) accounts_.save();
    // Without a refusal the status is 0, which also leaves the message empty.
    const int status = static_cast<int>(reply.refusal.value_or(EErrorCode{}));
    return writeJson(Value::record(
        {{"status", status}, {"message", status ? getErrorCodeMap(status) : ""}, {"data", reply.data}}));
}

Reply AccountPlatform::serve(std::string_view path, const platform::Form& form) {
    using Operation = Reply (AccountPlatform::*)(const platform::Form&);
    // A new operation needs only an entry here and a method of the same signature. Paths must
    // match exactly; others get NotOffered.
    static const std::map<std::string_view, Operation> operations = {
        {"/user/login", &AccountPlatform::signIn},
        {"/user/fast_reg1", &AccountPlatform::reserveVisitor},
        {"/user/fast_reg2", &AccountPlatform::nameVisitor},
        {"/user/register", &AccountPlatform::registerName},
        {"/auth1/refresh_token", &AccountPlatform::refreshToken},
    };
    const auto operation = operations.find(path);
    if (operation == operations.end()) return EErrorCode::NotOffered;
    return (this->*operation->second)(form);
}

Reply AccountPlatform::signIn(const platform::Form& form) {
    Account* account = accounts_.withName(field(form, "account"));
    // An unknown name and a wrong password get the same answer.
    if (!account || !isPassword(field(form, "password"), account->Password)) return EErrorCode::WrongPassword;
    return signedIn(*account, issueSecret(account->Token));
}

// First of two steps: the account is created with a name to suggest but without a password, which
// nameVisitor sets later.
Reply AccountPlatform::reserveVisitor(const platform::Form&) {
    const Account& visitor = accounts_.addVisitor();
    return Value::record({{"userid", visitor.UserId}, {"fast_name", visitor.Name}});
}

Reply AccountPlatform::nameVisitor(const platform::Form& form) {
    Account* visitor = accounts_.withUserId(field(form, "userid"));
    const std::string name = field(form, "account"), password = field(form, "password");
    if (!visitor || password.empty()) return EErrorCode::IllegalRequest;
    // Whose first answer got lost asks again, with the same password.
    if (!visitor->Password.empty() && !isPassword(password, visitor->Password))
        return EErrorCode::IllegalRequest;
    // Keeping the suggested name must be allowed, though it is no longer free: the visitor's own
    // account holds it.
    if (name != visitor->Name && !accounts_.isFree(name)) return EErrorCode::SDKAccountExists;
    visitor->Name = name;
    return signedInWith(*visitor, password);
}

Reply AccountPlatform::registerName(const platform::Form& form) {
    const std::string name = field(form, "account"), password = field(form, "password");
    // Both checks come before the account is added, so a refused registration leaves none behind.
    if (password.empty()) return EErrorCode::IllegalRequest;
    if (!accounts_.isFree(name)) return EErrorCode::SDKAccountExists;
    return signedInWith(accounts_.add(name), password);
}

// The client gets the same token back with a later expiry; no new one is issued. The expiry isn't
// stored in the account here, only sent.
Reply AccountPlatform::refreshToken(const platform::Form& form) {
    const std::string token = field(form, "token");
    const Account* account = accounts_.withUserId(field(form, "userid"));
    if (!account || !isSecret(token, account->Token)) return EErrorCode::SDKTokenError;
    return signedIn(*account, token);
}
