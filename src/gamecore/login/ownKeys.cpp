#include "gamecore/login/ownKeys.h"

#include "base/util/ConfigKey.h"
#include "base/util/qyGameCore.h"
#include "gamecore/login/qyLogin.h"

std::string ofAccount(std::string_view key) { return keyOf(g_Login ? g_Login->accountId : ToldId(), key); }

std::string ofRole(std::string_view key) {
    return ofAccount(fmt::format("{}_{}", g_Login ? g_Login->selectServerId : 0, key));
}

std::string keyOf(const ToldId& accountId, std::string_view key) {
    return fmt::format("{}_{}", accountId, key);
}

void takeOver(std::string_view earlier, std::string_view own) {
    qyGameCore& device = qyGameCore::Instance();
    const std::string chosen = device.getConfigValue(earlier);
    if (!chosen.empty() && device.getConfigValue(own).empty()) device.setConfigValue(own, chosen);
}

void takeOverBareKeys(const ToldId& lastAccount) {
    constexpr std::string_view kBare[] = {
        CONFIG_KEY_SETTING_CHOUKA_EFFECT,    CONFIG_KEY_SETTING_CHOUKA_NOTIFY,
        CONFIG_KEY_SETTING_SECOMPOSE_NOTIFY, CONFIG_KEY_SETTING_XILIAN_NOTIFY,
        CONFIG_KEY_KINGROAD_UNASKED,         CONFIG_KEY_DECOMPOSE_GEM_NOTIFY,
        CONFIG_KEY_DESIRE_EFFECT_STATE,      CONFIG_KEY_SETTING_ROBBER_EFFECT,
        CONFIG_KEY_SETTING_PRIVILEGE_EFFECT, CONFIG_KEY_DECOMPOSE_SET_GREEN,
        CONFIG_KEY_DECOMPOSE_SET_BLUE,       CONFIG_KEY_DECOMPOSE_SET_PURPLE,
        CONFIG_KEY_DECOMPOSE_SET_GOLDEN,     CONFIG_KEY_DECOMPOSE_SET_RED};
    for (const std::string_view key : kBare) {
        takeOver(key, keyOf(lastAccount, key));
        qyGameCore::Instance().setConfigValue(key, "");  // nobody else's
    }
}
