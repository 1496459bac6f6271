/*
 * Keeps settings as texts and secrets encrypted, both with files in one writable folder that has
 * to be named first for anything to be stored there.
 */
#include "base/util/qyGameCore.h"

#include "base/util/ClientSettings.h"

qyGameCore& qyGameCore::Instance() {
    static qyGameCore core;
    return core;
}

void qyGameCore::setWritableFolder(const std::string& folder) {
    // Comes first, because writablePath() builds both paths below from it.
    folder_ = folder;
    settings_ = platform::SettingsStore(writablePath("settings.json"));
    vault_ = platform::Vault(writablePath("device.key"));
}

std::string qyGameCore::writablePath(std::string_view file) const {
    return folder_.empty() ? "" : fmt::format("{}/{}", folder_, file);
}

void qyGameCore::setSecretValue(std::string_view key, std::string_view secret) {
    const std::string& kept = getConfigValue(key);
    // Text that already decrypts to this secret is stored again unchanged instead of being
    // encrypted anew. A secret still in the clear is encrypted even when it is the same.
    const bool isKept = platform::Vault::isProtected(kept) && readSecret(kept) == secret;
    setConfigValue(key, isKept ? kept : protect(secret));
}

std::string qyGameCore::readSecret(const std::string& stored) const {
    return platform::Vault::isProtected(stored) ? vault_.reveal(stored) : stored;
}

bool qyGameCore::isAutopatchEnabled() { return clientSetting("autopatch") == "1"; }
