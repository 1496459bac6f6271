#pragma once
#include <string>
#include <string_view>

class ToldId;

// Several people may share a device, and each may have a role on several servers. So the key under which it
// remembers what a player has chosen or seen names whose that is. A bare key is for what concerns them all.
//
//     qyGameCore::Instance().setConfigValue(ofRole("CombatSpeed"), 2);

/// For the account that is signed in, on whichever server.
std::string ofAccount(std::string_view key);
/// For its role on the present server.
std::string ofRole(std::string_view key);
/// For an account by its id at the login server. A visitor who takes a name stays the same player.
std::string keyOf(const ToldId& accountId, std::string_view key);

// Earlier versions had other keys. What the player has chosen since goes before what stands there.

/// For one key.
void takeOver(std::string_view earlier, std::string_view own);
/// Accounts had none of their own: what the device remembers was chosen by the one that played last.
void takeOverBareKeys(const ToldId& lastAccount);
