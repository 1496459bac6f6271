/*
 * Loads all registered design data in four steps: settings, tables, the ways to get items, and
 * last the translation of text keys. The ways read tables and settings, so these must be filled
 * before. Settings with texts are filled twice, first with the keys and again once the texts have
 * replaced them in the kept content.
 */
#include "tables/common/qyDataConfig.h"

#include "base/data/loadJson.h"
#include "base/text/qyLanguage.h"
#include "platform/Log.h"
#include "tables/common/CommonSettings.h"
#include "tables/common/DesignData.h"

using platform::Registered;

CommonSettings qyDataConfig::m_kCommonCfg;

namespace {

const Registered<SettingsFile> commonSettings = {
    SettingsFile::of(qyDataConfig::m_kCommonCfg, "common/gameCommon",
                     {"friendsConfig.friendsAction.desc", "friendsConfig.friendsAction.action_des"})};

void loadSettings() {
    // One file may be kept twice, with its keys and with its texts.
    std::set<std::pair<std::string, bool>> read;
    for (const SettingsFile* file : Registered<SettingsFile>::all()) {
        // The same name may come once with texts and once without. A true repeat is only logged
        // and still loaded.
        if (!read.emplace(file->name, file->texts.empty()).second)
            platform::logError("config/{}.json is registered twice", file->name);
        *file->content = loadJson(fmt::format("config/{}.json", file->name)).value_or(Value());
        // A file that could not be read fills its settings from an empty value.
        file->fill(*file->content);
    }
}

void loadTables() {
    std::set<std::string> read;
    for (const TableFiles* table : Registered<TableFiles>::all()) {
        for (const std::string& name : table->names) {
            if (!read.insert(name).second) platform::logError("config/{}.csv is registered twice", name);
            table->loader.load("config/" + name);
        }
    }
}

/// Puts the text in the place of each key at the end of the path.
void translate(Value& settings, std::string_view path) {
    // A list uses up no part of the path: "friendsConfig.friendsAction.desc" goes into
    // friendsConfig, then through each entry of friendsAction, and replaces desc there.
    if (settings.isList()) {
        for (Value& entry : settings.changeItems()) translate(entry, path);
        return;
    }
    if (!settings.isRecord()) return;
    const std::size_t dot = path.find('.');
    const std::string field(path.substr(0, dot));
    if (dot == path.npos) {
        // Whatever stands in the field is taken as the key, so a second run over the same content
        // would look up the text itself.
        settings.set(field, getConfigTable(settings[field].text()));
    } else if (settings[field].isTable()) {
        translate(settings.member(field), path.substr(dot + 1));
    }
}

}  // namespace

qyDataConfig::qyDataConfig() {
    loadSettings();
    loadTables();
    // Starts from an empty table, as the ways below only add to it.
    g_GetWayItemTable = {};
    for (const Ways* ways : Registered<Ways>::all()) ways->enter();
    loadTranslate();
}

void qyDataConfig::loadTranslate() {
    for (const TableFiles* table : Registered<TableFiles>::all()) table->loader.translate(getConfigTable);
    for (const SettingsFile* file : Registered<SettingsFile>::all()) {
        for (const std::string_view path : file->texts) translate(*file->content, path);
        // The structs were filled with keys, so they need filling again to receive the texts.
        if (!file->texts.empty()) file->fill(*file->content);
    }
}
