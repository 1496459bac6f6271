/*
 * Keeps texts in memory and rewrites the whole JSON file when one changes. Before each write,
 * `set` reads the file again and merges it with its own texts, so that keys written by another
 * process survive.
 */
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
    // Texts may hold any bytes; strict parsing would give up the whole file for one of them.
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

// A reference to a stored text shows later changes by `set`, which assigns in place.
const std::string& SettingsStore::get(std::string_view key) const {
    static const std::string never;
    const auto found = texts_.find(key);
    return found == texts_.end() ? never : found->second;
}

void SettingsStore::set(std::string_view key, std::string text) {
    const bool isNew = get(key) != text;
    // What is said again goes with the next change, so that what belongs together is stored together.
    if (isNew || !text.empty()) unwritten_.insert_or_assign(std::string(key), text);
    if (!isNew) return;
    texts_.insert_or_assign(std::string(key), std::move(text));
    if (file_.empty()) return;
    Texts all = unwritten_;
    // Neither `merge` nor `insert` replaces a key, so the first source wins. With a=1 unwritten,
    // a=2 and b=3 in the file and b=4 and c=5 in `texts_`, a=1, b=3 and c=5 are stored.
    all.merge(readTexts(file_));
    all.insert(texts_.begin(), texts_.end());
    json::object stored;
    for (const auto& [name, value] : all) stored.emplace(name, value);
    // After a failed write they stay, and go with the next change.
    if (writeFile(file_, json::serialize(stored))) unwritten_.clear();
}

}  // namespace platform
