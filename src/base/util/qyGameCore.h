#pragma once
#include "base/data/Value.h"
#include "platform/SettingsStore.h"
#include "platform/Vault.h"

/// What the application keeps on the device.
///
///     qyGameCore::Instance().setConfigValue(CONFIG_KEY_SETTING_MUSICMUTE, 1);
///     if (qyGameCore::Instance().getConfigValue(CONFIG_KEY_SETTING_MUSICMUTE) == "1") ...
///
/// What is one player's own goes under a key that names them (gamecore/login/ownKeys.h).
class qyGameCore {
public:
    static qyGameCore& Instance();

    /// Where the application may write. Until told, everything is forgotten when it ends.
    void setWritableFolder(const std::string& folder);
    /// The path of a file there; "" as long as there is no such place.
    std::string writablePath(std::string_view file) const;

    /// The text stored under a key, numbers as their digits; "" for what was never stored.
    const std::string& getConfigValue(std::string_view key) const { return settings_.get(key); }
    void setConfigValue(std::string_view key, const Value& value) { settings_.set(key, value.text()); }
    /// The same for passwords and tokens, which are stored encrypted.
    std::string getSecretValue(std::string_view key) const { return readSecret(getConfigValue(key)); }
    void setSecretValue(std::string_view key, std::string_view secret);

    std::string protect(std::string_view secret) { return vault_.protect(secret); }
    /// Earlier versions stored secrets in the clear: those come back as they are.
    std::string readSecret(const std::string& stored) const;

    /// Whether the application looks for patches before it starts.
    static bool isAutopatchEnabled();

private:
    std::string folder_;
    platform::SettingsStore settings_;
    platform::Vault vault_;
};
