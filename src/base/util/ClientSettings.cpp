#include "base/util/ClientSettings.h"

#include "base/data/loadJson.h"

namespace {

struct Settings {
    explicit Settings(const Value& file) : all(file) {
        for (const auto& [name, value] : all.members()) {
            if (value.isRecord()) {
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

const Value& settingsFile() {
    static const Value file = loadJson("config/client.json").value_or(Value());
    return file;
}

Settings& settings() {
    static Settings held(settingsFile());
    return held;
}

template <class Table, class Missing>
const auto& find(const Table& table, std::string_view name, const Missing& missing) {
    const auto found = table.find(name);
    return found == table.end() ? missing : found->second;
}

}  // namespace

const std::string& clientSetting(std::string_view name) {
    static const std::string missing;
    return find(settings().texts, name, missing);
}

ServerNumbers::ServerNumbers(const Value& table) {
    for (const auto& [name, number] : table.members()) numbers_.emplace(name, number.whole());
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

OtherSettings::OtherSettings(const Value& changed) {
    Value all = settingsFile();
    for (const auto& [name, value] : changed.members()) all.set(name, value);
    settings() = Settings(all);
}

OtherSettings::~OtherSettings() { settings() = Settings(settingsFile()); }
