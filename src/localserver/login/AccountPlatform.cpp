/*
 * Answers the account platform's web requests from the local database. A request's signed form is
 * opened, its path chooses a method, and the method's reply is packed as JSON with status, message
 * and data. Methods work on copies of an account, so a change lasts only once it is saved. Signing
 * in and registering issue a token through withNewToken, and later requests prove themselves with
 * it through sender. Several methods accept a repeated request, in case the first answer never
 * reached the client.
 */
#include "localserver/login/AccountPlatform.h"

#include "base/data/Json.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "base/util/ClientSettings.h"
#include "base/util/Durations.h"
#include "localserver/ServerTime.h"
#include "protocol/SignedForm.h"

namespace {

constexpr std::string_view kReportPath = "/report_lite/client_report";
constexpr std::string_view kPhoneAccount = "2";
constexpr int kTokenSeconds = 30 * kDay;

/// What the login server says of a wrong token leads to a button that the platform's own windows lack.
std::string messageOf(int status) {
    if (status == static_cast<int>(EErrorCode::SDKTokenError)) return getStringTable(texts::SignInIsOver);
    return status ? getErrorCodeMap(status) : "";
}

// A missing field reads as empty, so callers that need a value have to test for emptiness.
std::string field(const platform::Form& form, std::string_view name) {
    const auto found = form.find(name);
    return found == form.end() ? "" : found->second;
}

bool namesPhone(const platform::Form& form) { return field(form, "account_type") == kPhoneAccount; }

bool hasSmsCode(const platform::Form& form) {
    const std::string code = field(form, "check_code");
    // An empty code is refused before the comparison, so it can't match a setting that is empty
    // too.
    return !code.empty() && code == clientSetting("localSmsCode");
}

Value bindings(const Account& account) {
    // A visitor's name is one they were given, and a name that equals the phone number is already
    // told as the phone. Somebody registered by phone thus gets an empty bind_name and their
    // number in bind_phone.
    const bool isNamed = !account.IsVisitor && account.Name != account.Phone;
    return Value::record(
        {{"bind_name", isNamed ? account.Name : ""}, {"bind_email", ""}, {"bind_phone", account.Phone}});
}

Value signedIn(const Account& account, std::string token) {
    Value answer = bindings(account);
    answer.set("userid", account.UserId);
    answer.set("token", std::move(token));
    // The time is told as text, 30 days from now.
    answer.set("expire", std::to_string(serverTime() + kTokenSeconds));
    return answer;
}

}  // namespace

// Gives nullopt while passwords are still to be hashed, whatever the path. A refusal is different:
// it is a proper answer with a status other than 0.
std::optional<std::string> AccountPlatform::answer(std::string_view path, std::string_view body) {
    const bool isReport = path == kReportPath;
    // Reports are signed with a salt of their own and have plain values, so the path must be known
    // before the form is opened.
    const auto form = isReport ? openSignedForm(body, clientSetting("reportSalt"), SignedValues::Plain)
                               : openSignedForm(body, clientSetting("appSecret"));
    const Reply reply = !form      ? Reply(EErrorCode::IllegalRequest)
                        : isReport ? Reply(Value::record())
                                   : database_.transaction([&]() -> Reply {
                                         const Reply served = serve(path, *form);
                                         return passwords_.areToBeHashed() ? EErrorCode::NotOffered : served;
                                     });
    if (passwords_.areToBeHashed()) return std::nullopt;
    const int status = static_cast<int>(reply.refusal.value_or(EErrorCode{}));
    return writeJson(
        Value::record({{"status", status}, {"message", messageOf(status)}, {"data", reply.data}}));
}

Reply AccountPlatform::serve(std::string_view path, const platform::Form& form) {
    using Operation = Reply (AccountPlatform::*)(const platform::Form&);
    static const std::map<std::string_view, Operation> operations = {
        {"/user/login", &AccountPlatform::signIn},
        {"/user/fast_reg1", &AccountPlatform::reserveVisitor},
        {"/user/fast_reg2", &AccountPlatform::nameVisitor},
        {"/user/register", &AccountPlatform::registerName},
        {"/auth1/refresh_token", &AccountPlatform::refreshToken},
        {"/user/check_account", &AccountPlatform::checkName},
        {"/sms/verify", &AccountPlatform::verifyCode},
        {"/sms/verifyIOS", &AccountPlatform::verifyCode},
        {"/user/account_bind", &AccountPlatform::bindPhone},
        {"/user/visitor_bind", &AccountPlatform::upgradeVisitor},
        {"/user/reset_pass", &AccountPlatform::resetPassword},
        {"/user/edit_pass", &AccountPlatform::changePassword},
    };
    // The path must match exactly. Both ways of verifying a code lead to the same method.
    const auto operation = operations.find(path);
    if (operation == operations.end()) return EErrorCode::NotOffered;
    return (this->*operation->second)(form);
}

// Tries the account of that name and then the one with that user id, each against its own
// password. An unknown account and a wrong password get the same answer.
Reply AccountPlatform::signIn(const platform::Form& form) {
    const std::string name = field(form, "account");
    // To a visitor the client offers the user id for a name.
    for (auto account : {accounts_.withName(name), accounts_.withUserId(name)})
        if (account && passwords_.fits(field(form, "password"), account->Password))
            return withNewToken(*account, form);
    return EErrorCode::WrongPassword;
}

// The first of two steps: the visitor gets an id, a suggested name and a token, but no password
// yet. nameVisitor is the second and expects that token.
Reply AccountPlatform::reserveVisitor(const platform::Form& form) {
    Account visitor = accounts_.addVisitor();
    const std::string token = issueSecret(visitor.Token);
    accounts_.save(visitor);
    accounts_.noteDevice(visitor, field(form, "device_uuid"));
    return Value::record({{"userid", visitor.UserId}, {"fast_name", visitor.Name}, {"token", token}});
}

Reply AccountPlatform::nameVisitor(const platform::Form& form) {
    auto visitor = accounts_.withUserId(field(form, "userid"));
    const std::string name = field(form, "account"), password = field(form, "password");
    if (!visitor || password.empty()) return EErrorCode::IllegalRequest;
    // Whose first answer got lost asks again, with the same password.
    const bool asksAgain = passwords_.fits(password, visitor->Password);
    if (!sender(form) && !asksAgain) return EErrorCode::SDKTokenError;
    const bool isNew = name != visitor->Name;
    // Somebody who is no visitor any more gets through only as a repeat, with the same name and
    // password.
    if (!visitor->IsVisitor && (isNew || !asksAgain)) return EErrorCode::IllegalRequest;
    if (isNew && !accounts_.isFree(name)) return EErrorCode::SDKAccountExists;
    // Keeping the suggested name leaves the account a visitor, now with a password, and
    // upgradeVisitor can still turn it into a full one.
    if (isNew) visitor->IsVisitor = false;  // with a name of their own
    visitor->Name = name;
    visitor->Password = passwords_.hash(password);
    return withNewToken(*visitor, form);
}

Reply AccountPlatform::registerName(const platform::Form& form) {
    const std::string name = field(form, "account"), password = field(form, "password");
    if (password.empty()) return EErrorCode::IllegalRequest;
    if (!accounts_.isFree(name)) return EErrorCode::SDKAccountExists;
    // Only a phone number needs a code. All the checks come before add, so a refused registration
    // leaves no account behind.
    if (namesPhone(form) && !hasSmsCode(form)) return EErrorCode::WrongSmsCode;
    Account account = accounts_.add(name);
    if (namesPhone(form)) account.Phone = name;
    account.Password = passwords_.hash(password);
    return withNewToken(account, form);
}

Reply AccountPlatform::refreshToken(const platform::Form& form) {
    const auto account = sender(form);
    if (!account) return EErrorCode::SDKTokenError;
    accounts_.noteDevice(*account, field(form, "device_uuid"));
    // The token stays the same and only the time told with it moves on. The device is noted, which
    // resetPassword later relies on.
    return signedIn(*account, field(form, "token"));
}

// Reserves nothing; registerName asks again, as the name may be taken in the meantime.
Reply AccountPlatform::checkName(const platform::Form& form) {
    if (!accounts_.isFree(field(form, "account"))) return EErrorCode::SDKAccountExists;
    return Value::record();
}

// The success isn't remembered, so the request that follows must send the code again.
Reply AccountPlatform::verifyCode(const platform::Form& form) {
    if (!hasSmsCode(form)) return EErrorCode::WrongSmsCode;
    return Value::record();
}

Reply AccountPlatform::bindPhone(const platform::Form& form) {
    auto account = sender(form);
    const std::string phone = field(form, "account");
    if (!account) return EErrorCode::SDKTokenError;
    if (!hasSmsCode(form)) return EErrorCode::WrongSmsCode;
    // Whose first answer got lost asks again, here and below.
    if (phone != account->Phone && !accounts_.isFree(phone)) return EErrorCode::SDKAccountExists;
    // Only the phone changes; the name for signing in stays as it was.
    account->Phone = phone;
    accounts_.save(*account);
    return bindings(*account);
}

Reply AccountPlatform::upgradeVisitor(const platform::Form& form) {
    auto visitor = sender(form);
    const std::string name = field(form, "account"), password = field(form, "password");
    if (!visitor) return EErrorCode::SDKTokenError;
    // A repeat is recognised before the other checks, since the account is no visitor by then and
    // would be refused. The token isn't renewed here, so the repeat still passes sender.
    const bool isDone =
        !visitor->IsVisitor && name == visitor->Name && passwords_.fits(password, visitor->Password);
    if (isDone) return bindings(*visitor);
    if (!visitor->IsVisitor || password.empty()) return EErrorCode::IllegalRequest;
    if (namesPhone(form) && !hasSmsCode(form)) return EErrorCode::WrongSmsCode;
    // A visitor may keep their present name, which isn't free precisely because it is theirs.
    if (name != visitor->Name && !accounts_.isFree(name)) return EErrorCode::SDKAccountExists;
    visitor->IsVisitor = false;
    visitor->Name = name;
    if (namesPhone(form)) visitor->Phone = name;
    visitor->Password = passwords_.hash(password);
    accounts_.save(*visitor);
    return bindings(*visitor);
}

Reply AccountPlatform::resetPassword(const platform::Form& form) {
    const std::string phone = field(form, "account"), password = field(form, "password");
    auto account = accounts_.withName(phone);
    if (password.empty()) return EErrorCode::IllegalRequest;
    if (!hasSmsCode(form)) return EErrorCode::WrongSmsCode;
    // Finding the name isn't enough: the account must also have it as its phone, so an ordinary
    // name can't be reset this way.
    if (!account || account->Phone != phone) return EErrorCode::PhoneNotBound;
    // The device must have been noted for this account before, by signing in, registering or
    // refreshing the token.
    if (!accounts_.knowsDevice(*account, field(form, "device_uuid"))) return EErrorCode::UnknownDevice;
    account->Password = passwords_.hash(password);
    accounts_.save(*account);
    return Value::record();
}

Reply AccountPlatform::changePassword(const platform::Form& form) {
    auto account = sender(form);
    const std::string password = field(form, "new_pass");
    if (!account) return EErrorCode::SDKTokenError;
    if (password.empty()) return EErrorCode::IllegalRequest;
    // This has to come before the check of the old password. After a change from one to another, a
    // repeat still sends the first as old_pass, which no longer fits and would be refused.
    if (passwords_.fits(password, account->Password)) return Value::record();  // done already
    if (!passwords_.fits(field(form, "old_pass"), account->Password)) return EErrorCode::WrongPassword;
    account->Password = passwords_.hash(password);
    accounts_.save(*account);
    return Value::record();
}

// Saves the whole account, so callers set name and password first and don't save themselves. The
// save must follow issueSecret, or sender wouldn't recognise the token that the client is told.
Value AccountPlatform::withNewToken(Account& account, const platform::Form& form) {
    std::string token = issueSecret(account.Token);
    accounts_.save(account);
    accounts_.noteDevice(account, field(form, "device_uuid"));
    return signedIn(account, std::move(token));
}

// The account that a request comes from, by user id and token. An unknown id and a wrong token
// both give nullopt, so callers can't tell them apart.
std::optional<Account> AccountPlatform::sender(const platform::Form& form) {
    auto account = accounts_.withUserId(field(form, "userid"));
    return account && isSecret(field(form, "token"), account->Token) ? account : std::nullopt;
}
