/*
 * Looks up the game's texts by number, key, code or caption, and turns what servers send into
 * display text. Each table is a static inside a function, read at its first use and kept for the
 * rest of the run. getLanguageServer joins the parts: it picks a language with ownPart, or takes a
 * data text and fills it with the values that parameter prepares.
 */
#include "base/text/qyLanguage.h"

#include "base/text/TextTable.h"
#include "base/text/formatText.h"
#include "platform/CodePage.h"
#include "platform/Log.h"

namespace {

const std::string kFolder = "config/language/chinese/";
// The getters return references, so a miss needs an object that outlives the call.
const std::string kNoText;

/// The file that all features share, and those of each in the folder of its name.
std::vector<std::string> sharedAndOwn(const std::string& name) {
    std::vector<std::string> files = spreadsheetsIn(kFolder + name);
    // The shared file goes first because the first text of a key counts: a feature's file can't
    // replace a shared text.
    files.insert(files.begin(), kFolder + name + ".csv");
    return files;
}

const TextTable& interfaceTexts() {
    static const TextTable texts(sharedAndOwn("interface"));
    return texts;
}

const TextTable& errorTexts() {
    static const TextTable texts(sharedAndOwn("errors"));
    return texts;
}

/// "中文#English": the part in the player's language.
std::string ownPart(std::string_view text) {
    // The foreign part ends at a second mark, and an empty one falls back to the Chinese:
    // "你好#Hello#x" gives "Hello", "你好#" gives "你好".
    const std::size_t mark = text.find('#');
    if (mark != std::string_view::npos && !isChinese(g_eLanguage)) {
        const std::string_view rest = text.substr(mark + 1);
        const std::string_view foreign = rest.substr(0, rest.find('#'));
        if (!foreign.empty()) return a2u(foreign);
    }
    return a2u(text.substr(0, mark));
}

Value parameter(const Value& sent) {
    if (sent["Type"].text() == "string") return ownPart(sent["Data"].text());
    if (sent["Type"].text() == "lang") return getConfigTable(sent["Data"].text());
    // A plain text isn't split at "#" here, and a number stays a number for its placeholder.
    return sent.isText() ? a2u(sent.text()) : sent;
}

}  // namespace

void loadInterfaceTexts() {
    // Called only to build the tables. Those of data texts and captions still wait for their first
    // use.
    interfaceTexts();
    errorTexts();
}

const std::string& getStringTable(int id) {
    const std::string* text = interfaceTexts().find(std::to_string(id));
    if (!text) platform::logWarning("getStringTable not find id = {}", id);
    return text ? *text : kNoText;
}

const std::string& getConfigTable(std::string_view key) {
    static const TextTable texts(spreadsheetsIn(kFolder + "data"));
    // An empty key is no error and leaves no warning.
    if (key.empty()) return kNoText;
    const std::string* text = texts.find(key);
    if (!text) platform::logWarning("getConfigTable not find key = {}", key);
    return text ? *text : kNoText;
}

// Returns a copy, unlike its neighbours, because the number that stands in is made on the spot.
std::string getErrorCodeMap(int code) {
    const std::string* text = errorTexts().find(std::to_string(code));
    if (!text) platform::logWarning("getErrorCodeMap not find id = {}", code);
    return text ? *text : std::to_string(code);
}

std::string getLayoutCaption(std::string_view caption) {
    static const TextTable captions({kFolder + "captions.csv"});
    // A miss is ordinary here, as captions that aren't foreign have no entry, so nothing is
    // logged.
    const std::string* text = captions.find(caption);
    return text ? *text : std::string(caption);
}

std::string getLanguageServer(const Value& serverText, int id) {
    if (id) {
        const std::string& local = getStringTable(id);
        // Chinese and English go on to the server's own text, as does an id whose text is empty.
        if (!local.empty() && !isChinese(g_eLanguage) && g_eLanguage != ELanguageType::en) return local;
    }
    if (!serverText.isTable()) return ownPart(serverText.text());
    if (serverText["Type"].text() == "string") return ownPart(serverText["Data"].text());
    if (serverText["Type"].text() != "lang") return {};

    const std::string& text = getConfigTable(serverText["Data"].text());
    // Without parameters the text isn't formatted, so a "%%" in it stays two signs.
    if (!serverText["Params"].isTable()) return text;
    Value::List values;
    // The order of the parameters is that of the placeholders.
    for (const Value& sent : serverText["Params"].items()) values.push_back(parameter(sent));
    return formatTextWith(text, values);
}

std::string getLanguageFontName() { return "ui/font/qyft.ttf"; }
std::string getLanguageImagePath(std::string_view name) {
    return "ui/image/language/chinese/" + std::string(name);
}
std::string getLanguageRandomName() { return kFolder + "random_names.csv"; }
