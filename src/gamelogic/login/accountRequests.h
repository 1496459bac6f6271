#pragma once
#include "gamelogic/net/qyHttpMsgHandler.h"

enum class E_AccountType;
struct Credentials;
struct StoredSignIn;

// What the client asks of the account platform. Each answer is told as an event (accountAnswers.cpp). What a
// function doesn't take comes from the login object.
namespace accountRequests {

void signIn(const Credentials& typed);
/// With what the platform has agreed to before.
void signInAgain();
void refreshToken(const StoredSignIn& signIn, EPostKind kind = E_QY_MSG_REFRESH_TOKEN);

/// Has an account name handed out to a visitor, who then gives it a password.
void reserveVisitor();
void nameVisitor(const Credentials& typed);
void registerAccount(const Credentials& typed);

void checkPhone(const std::string& phone);
void verifySmsCode();
/// Binds the phone number of the present errand to the signed-in account.
void bindPhone(EPostKind kind);
/// Makes a visitor's account one with a name or phone number of its own.
void upgradeVisitor(const Credentials& typed, E_AccountType kind);

/// Of the account with that phone number.
void resetPassword(const Credentials& typed);
void changePassword(const std::string& oldPassword, const std::string& newPassword);

}  // namespace accountRequests
