#include "base/util/ClientSettings.h"

#include "base/data/Json.h"
#include "platform/Files.h"
#include "platform/Log.h"

namespace {

using Settings = std::map<std::string, std::string, std::less<>>;

Settings readSettings() {
    const std::string path = "config/client.json";
    const auto file = readJson(platform::readFile(path).value_or(""));
    if (!file) {
        platform::logError("{} is missing or no JSON", path);
        return {};
    }
    Settings settings;
    for (const auto& [name, value] : file->members()) settings[name] = value.text();
    return settings;
}

}  // namespace

const std::string& clientSetting(std::string_view name) {
    static const auto settings = readSettings();
    static const std::string missing;
    const auto found = settings.find(name);
    return found == settings.end() ? missing : found->second;
}
