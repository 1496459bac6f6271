#pragma once
#include "localserver/Reply.h"
#include "localserver/login/Accounts.h"
#include "localserver/login/Secrets.h"
#include "platform/Url.h"

/// Where players register and sign in: signed forms, answered with {status, message, data}. It
/// sends no SMS: the code for every phone number is the setting "localSmsCode". As everybody knows it, it
/// gives a new password only on a device where the account has signed in.
class AccountPlatform {
public:
    /// For one request.
    AccountPlatform(Database& database, Passwords& passwords) : database_(database), passwords_(passwords) {}

    /// Nothing while the passwords are to be hashed first.
    std::optional<std::string> answer(std::string_view path, std::string_view form);

private:
    Reply serve(std::string_view path, const platform::Form& form);
    Reply signIn(const platform::Form& form);
    Reply reserveVisitor(const platform::Form& form);
    Reply nameVisitor(const platform::Form& form);
    Reply registerName(const platform::Form& form);
    Reply refreshToken(const platform::Form& form);
    Reply checkName(const platform::Form& form);
    Reply verifyCode(const platform::Form& form);
    Reply bindPhone(const platform::Form& form);
    Reply upgradeVisitor(const platform::Form& form);
    Reply resetPassword(const platform::Form& form);
    Reply changePassword(const platform::Form& form);

    /// Saves the account and answers its sign-in from the device that the form names.
    Value withNewToken(Account& account, const platform::Form& form);
    /// Whose token the form bears.
    std::optional<Account> sender(const platform::Form& form);

    Database& database_;
    Accounts accounts_{database_};
    Passwords& passwords_;
};
