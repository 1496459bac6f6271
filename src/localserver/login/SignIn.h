#pragma once
#include "platform/Url.h"

class LocalServer;
class Value;

// The way in without a client, for tests and tools.

/// The account platform's answer to a signed form.
Value askPlatform(LocalServer& server, const std::string& path, const platform::Form& form);
/// With the password "taoyuan".
Value registerAccount(LocalServer& server, const std::string& name);
/// What the login server says to an account that the platform knows; its `Msg` opens the game server.
Value ticketFor(LocalServer& server, const Value& account);
