#pragma once
#include "gamelogic/net/qyHttpMsgHandler.h"

enum class E_AccountType;

// What the client asks of the account platform. Each answer is told as an event (accountAnswers.cpp). What a
// function doesn't take comes from the login object.
namespace accountRequests {

/// With the account and password of the login object.
void signIn();
void refreshToken(const std::string& userId, const std::string& token);

/// Has an account name handed out to a visitor, who then gives it a password.
void reserveVisitor();
void nameVisitor();
/// With the account, password, account type and SMS code of the login object.
void registerAccount();

void checkPhone(const std::string& phone);
void verifySmsCode();
/// Binds the phone number of the present errand to the signed-in account.
void bindPhone(EPostKind kind);
/// Makes a visitor's account one with a name or phone number of its own.
void upgradeVisitor(const std::string& account, const std::string& password, E_AccountType kind);

void resetPassword();
void changePassword(const std::string& oldPassword, const std::string& newPassword);

}  // namespace accountRequests
