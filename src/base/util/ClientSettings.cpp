/*
 * Reads config/client.json once, when it is first needed, and answers lookups by name from memory.
 * settingsFile() keeps the content as read and its complaints, while settings() holds a sorted
 * copy of it. An OtherSettings object replaces that copy and puts the earlier one back at its end.
 * Lookups return references into the copy, so one to an entry that was found must not be kept
 * across such a swap.
 */
#include "base/util/ClientSettings.h"

#include <fmt/format.h>

#include "base/data/loadJson.h"
#include "platform/Complaints.h"

namespace {

struct Settings {
    explicit Settings(const Value& file) : all(file) {
        for (const auto& [name, value] : all.members()) {
            if (value.isRecord()) {
                // A record is taken as a table of numbers, so asking for it as a text gives "",
                // and the other way round.
                numbers.emplace(name, ServerNumbers(value));
            } else {
                texts.emplace(name, value.text());
            }
        }
    }

    Value all;
    std::map<std::string, std::string, std::less<>> texts;
    std::map<std::string, ServerNumbers, std::less<>> numbers;
};

struct SettingsFile {
    Value content;
    std::string fault;
};

const SettingsFile& settingsFile() {
    static const SettingsFile file = [] {
        // Stands ahead of the reading, because the fault is made of what has been gathered by the
        // time of take(), one complaint a line.
        platform::Complaints complaints;
        const auto read = loadJson("config/client.json");
        if (read && !read->isRecord()) platform::logError("config/client.json holds no settings");
        return SettingsFile{read.value_or(Value()), fmt::format("{}", fmt::join(complaints.take(), "\n"))};
    }();
    return file;
}

Settings& settings() {
    static Settings held(settingsFile().content);
    return held;
}

// Returns a reference to `missing` itself where nothing is found, so callers pass a static and no
// temporary.
template <class Table, class Missing>
const auto& find(const Table& table, std::string_view name, const Missing& missing) {
    const auto found = table.find(name);
    return found == table.end() ? missing : found->second;
}

}  // namespace

const std::string& clientSettingsFault() { return settingsFile().fault; }

const std::string& clientSetting(std::string_view name) {
    static const std::string missing;
    return find(settings().texts, name, missing);
}

ServerNumbers::ServerNumbers(const Value& table) {
    for (const auto& [name, number] : table.members()) numbers_.emplace(name, number.whole());
    // The views in names_ point at the keys of numbers_, so numbers_ must be filled first and stay
    // unchanged afterwards. Moving a std::map keeps its nodes where they are, and with them the
    // views. Where names share a number, the first in alphabetical order is kept: with a = 1 and b
    // = 1, nameOf(1) gives "a".
    for (const auto& [name, number] : numbers_) names_.emplace(number, name);
}

std::int64_t ServerNumbers::of(std::string_view name, std::int64_t otherwise) const {
    const auto found = numbers_.find(name);
    return found == numbers_.end() ? otherwise : found->second;
}

std::string_view ServerNumbers::nameOf(std::int64_t number) const {
    const auto found = names_.find(number);
    return found == names_.end() ? "" : found->second;
}

const ServerNumbers& serverNumbers(std::string_view table) {
    static const ServerNumbers missing{Value()};
    return find(settings().numbers, table, missing);
}

const Value& clientTable(std::string_view name) { return settings().all[name]; }

// Each name in `changed` replaces the entry of that name as a whole; other entries stay. Objects
// that overlap must end in reverse order, since each restores what it found.
OtherSettings::OtherSettings(const Value& changed) : before_(settings().all) {
    Value all = before_;
    for (const auto& [name, value] : changed.members()) all.set(name, value);
    settings() = Settings(all);
}

OtherSettings::~OtherSettings() { settings() = Settings(before_); }
