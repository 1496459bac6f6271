/*
 * Runs over the loaded design data and returns each fault as a line of text. checkData() collects
 * from two sides: warnings logged while its sink is set, which is how the `CHECKS` of the features
 * report, and faults found here by walking the settings. Both sides also note what is given and
 * asked, and checkPossessions() compares those notes at the end. checkPictures() and checkLinks()
 * load nothing themselves, so the tables must be filled before they are called.
 */
#include "tables/common/DataCheck.h"

#include <filesystem>

#include "base/data/loadJson.h"
#include "base/text/qyLanguage.h"
#include "platform/Files.h"
#include "platform/Log.h"
#include "tables/common/DesignData.h"
#include "tables/common/Possessions.h"
#include "tables/common/qyDataConfig.h"

using platform::Registered;

namespace {

// The name alone doesn't decide. An `award` whose first entry is a record without any kind is
// walked through like other settings, so that the lists inside its steps are found.
bool isAwardList(const std::string& name, const Value& member) {
    const Value& first = member[0];
    // Records without a kind are steps, with lists of their own.
    const bool holdsSteps =
        first.isRecord() && !first.has("awardType") && !first.has("Type") && !first.has("type");
    return !holdsSteps &&
           (name == "awardList" || name == "itemList" || name == "award" || name == "levelAward");
}

/// The lists of awards in a settings file, however deep they lie.
void checkSettings(std::vector<std::string>& faults, const std::string& where, const Value& settings) {
    // List entries keep the path of their list, while record members add their name. A bad award
    // in the list `award` under `stage` of file `x` reads "config/x.json: stage: no item 5".
    for (const Value& item : settings.items()) checkSettings(faults, where, item);
    for (const auto& [name, member] : settings.members()) {
        if (!isAwardList(name, member)) {
            checkSettings(faults, fmt::format("{}: {}", where, name), member);
            continue;
        }
        for (const Award& award : readAwards(member)) {
            const std::string fault = faultOf(award);
            // Only an award without fault is noted, so an unknown id is reported once here and not
            // again as a possession.
            fault.empty() ? noteGiven(award) : faults.push_back(fmt::format("{}: {}", where, fault));
        }
    }
}

/// The local server reads its files only when it needs them.
void readServerFiles() {
    const std::string folder = "config/localserver/";
    // The iterator yields full paths, but loadJson gets the path from config on, so just the file
    // name is taken over. The content is dropped: what counts is any warning logged on the way.
    for (const auto& file : std::filesystem::directory_iterator(platform::inGameFolder(folder)))
        loadJson(folder + file.path().filename().string());
}

}  // namespace

std::vector<std::string> checkData() {
    std::vector<std::string> faults;
    // Must be set before anything loads, or early warnings are missed. Lines below Warning are
    // dropped.
    const auto before = platform::setLogSink([&](platform::LogLevel level, std::string_view line) {
        if (level >= platform::LogLevel::Warning) faults.emplace_back(line);
    });
    loadInterfaceTexts();
    g_DataConfig = std::make_unique<qyDataConfig>();
    readServerFiles();
    for (const Checks* checks : Registered<Checks>::all()) checks->run();
    for (const SettingsFile* file : Registered<SettingsFile>::all())
        checkSettings(faults, fmt::format("config/{}.json", file->name), *file->content);
    // Comes after the checks and the settings, since both fill the notes that this compares.
    std::ranges::copy(checkPossessions(), std::back_inserter(faults));
    // The sink holds a reference to the local `faults`, so it must be gone before this function
    // returns.
    platform::setLogSink(before);
    return faults;
}

std::vector<std::string> checkPictures(const std::function<bool(const std::string& path)>& isKnown) {
    std::vector<std::string> faults;
    // A table filled from several spreadsheets is named by its first one, so the faulty cell may
    // stand in another.
    for (const TableFiles* table : Registered<TableFiles>::all()) {
        table->loader.forEachText([&](const std::string& text) {
            const bool isPicture = text.ends_with(".png") || text.ends_with(".jpg");
            // A bare name isn't a path yet: the window that shows it knows its folder.
            if (isPicture && text.find('/') != text.npos && !isKnown(text))
                faults.push_back(
                    fmt::format("config/{}.csv: no such picture: {}", table->names.front(), text));
        });
    }
    return faults;
}

std::vector<std::string> checkLinks(const std::function<bool(std::string_view key)>& isLink) {
    std::vector<std::string> faults;
    for (const TableFiles* table : Registered<TableFiles>::all()) {
        // `links` is set only for tables whose rows have a `linkUrl` or `link` column. An empty
        // cell there means no link and passes.
        if (!table->links) continue;
        for (const std::string& key : table->links()) {
            if (!key.empty() && !isLink(key))
                faults.push_back(fmt::format("config/{}.csv: no link {}", table->names.front(), key));
        }
    }
    return faults;
}
