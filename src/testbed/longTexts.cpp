#include "testbed/longTexts.h"

#include <set>

#include "base/data/Json.h"
#include "base/text/qyLanguage.h"
#include "platform/Utf8.h"

namespace {

/// As wide as letters get, and in no text of the game.
constexpr std::string_view kFilling = "龘";

struct Written {
    std::string_view member;
    std::size_t letters;
    bool isName = false;  ///< and stands in other texts too
};

/// What the edit boxes take, or the local server; for what operators write, more than they should.
constexpr Written kWritten[] = {
    {"RoleName", 16, true}, {"LegionName", 16, true}, {"SenderName", 16},
    {"KillerName", 16},     {"ServerName", 12},       {"Signature", 50},
    {"Desc", 50},           {"ChatMsg", 40},          {"SMsg", 15},
    {"Title", 12},          {"BossTitle", 12},        {"BossTalk", 30},
    {"Content", 100},
};

/// What is in a foreign language stays so.
std::string filled(const std::string& text, std::size_t letters) {
    if (std::ranges::all_of(text, [](char letter) { return letter > 0; })) return text;
    const std::size_t english = text.find('#');
    std::string own = text.substr(0, english);
    for (std::size_t count = platform::decodeUtf8(own).size(); count < letters; ++count) own += kFilling;
    return english == text.npos ? own : own + text.substr(english);
}

/// Values of other texts are names as well. What a server has a text of its own for, such as a mail, others
/// write at length.
void fill(Value& value, std::string_view member) {
    constexpr std::size_t kLetter = 300;
    static std::set<std::string> names;
    const auto* written = std::ranges::find(kWritten, member, &Written::member);
    if (written != std::end(kWritten) && value.isRecord()) {
        value = filled(getLanguageServer(value), member == "Content" ? kLetter : written->letters);
        return;
    }
    if (value.isList())
        for (Value& item : value.changeItems()) fill(item, member);
    if (value.isRecord())
        for (auto& [name, inner] : value.changeMembers()) fill(inner, name);
    if (!value.isText() || value.text().empty()) return;
    if (written != std::end(kWritten)) {
        if (written->isName) names.insert(value.text());
        value = filled(value.text(), written->letters);
    } else if (names.contains(value.text())) {
        value = filled(value.text(), kWritten[0].letters);
    }
}

}  // namespace

std::string withLongTexts(const std::string& frame) {
    auto answer = readJson(frame);
    if (!answer) return frame;
    fill(*answer, "");
    return writeJson(*answer);
}

std::string withoutFilling(std::string text) {
    for (std::size_t at = 0; (at = text.find(kFilling, at)) != text.npos;) text.erase(at, kFilling.size());
    return text;
}
