#pragma once
#include "base/data/Described.h"
#include "base/data/ToldId.h"

/// What the account platform tells who registers or signs in. It leaves out what it has no need of.
struct PlatformAccount {
    std::string userid;
    std::string token;
    /// Of a visitor who has yet to give the account a password.
    std::string fast_name;
    Value expire;

    bool maySignIn() const { return !token.empty() && !userid.empty(); }
};
BOOST_DESCRIBE_STRUCT(PlatformAccount, (), (userid, token, fast_name, expire))

/// By what the player may also sign in.
struct BindInfo {
    std::string bind_name;
    std::string bind_email;
    std::string bind_phone;
};
BOOST_DESCRIBE_STRUCT(BindInfo, (), (bind_name, bind_email, bind_phone))

/// What the login server gives for that: the way into the game.
struct LoginTicket {
    std::string Ticket;
    ToldId AccountId;
    std::string Account;
    std::string Guid;
    Value ChannelId;
    /// Of a visitor.
    std::string Token;
};
BOOST_DESCRIBE_STRUCT(LoginTicket, (), (Ticket, AccountId, Account, Guid, ChannelId, Token))
