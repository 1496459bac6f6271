#include "platform/SettingsStore.h"

#include <boost/json.hpp>

#include "platform/Files.h"
#include "platform/Log.h"

namespace platform {
namespace {

namespace json = boost::json;

SettingsStore::Texts readTexts(const std::string& file) {
    SettingsStore::Texts texts;
    const auto content = readFile(file);
    if (!content) return texts;
    json::parse_options anyBytes;
    anyBytes.allow_invalid_utf8 = true;
    json::error_code error;
    const json::value stored = json::parse(*content, error, {}, anyBytes);
    const json::object* members = stored.if_object();
    if (!members) {
        logError("{} is damaged: its settings are lost", file);
        return texts;
    }
    for (const auto& [key, text] : *members)
        if (text.is_string()) texts.emplace(key, text.get_string());
    return texts;
}

}  // namespace

SettingsStore::SettingsStore(std::string file) : file_(std::move(file)), texts_(readTexts(file_)) {}

const std::string& SettingsStore::get(std::string_view key) const {
    static const std::string never;
    const auto found = texts_.find(key);
    return found == texts_.end() ? never : found->second;
}

void SettingsStore::set(std::string_view key, std::string text) {
    if (get(key) == text) return;
    unwritten_.insert_or_assign(std::string(key), std::move(text));
    // A second window of the game may have changed others meanwhile.
    for (auto& [name, value] : readTexts(file_)) texts_.insert_or_assign(name, std::move(value));
    for (const auto& [name, value] : unwritten_) texts_.insert_or_assign(name, value);
    if (file_.empty()) return;
    json::object stored;
    for (const auto& [name, value] : texts_) stored.emplace(name, value);
    if (writeFile(file_, json::serialize(stored))) unwritten_.clear();
}

}  // namespace platform
