#include "gamecore/login/ownKeys.h"

#include "gamecore/login/qyLogin.h"

std::string ofAccount(std::string_view key) { return keyOf(g_Login ? g_Login->accountId : ToldId(), key); }

std::string ofRole(std::string_view key) {
    return ofAccount(fmt::format("{}_{}", g_Login ? g_Login->selectServerId : 0, key));
}

std::string keyOf(const ToldId& accountId, std::string_view key) {
    return fmt::format("{}_{}", accountId, key);
}
