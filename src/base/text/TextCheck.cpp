/*
 * Checks and cleans what players type. Texts are compared in lower case with a word list that is
 * loaded on first use and then kept. isValidText and isName only judge, isName more strictly,
 * while repValidText gives back a text with the words masked.
 */
#include "base/text/TextCheck.h"

#include "base/data/Csv.h"
#include "base/data/Value.h"
#include "platform/Files.h"
#include "platform/Log.h"
#include "platform/Utf8.h"

namespace {

// Changes only A to Z. The bytes of other UTF-8 characters stay as they are, and so does the
// length.
std::string lowerCase(std::string_view text) {
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return lower;
}

struct SensitiveWord {
    std::string text;
    /// Longer texts hold it by chance: "虎牢关口交战".
    bool isOnlyWhole = false;

    // Gives the place of the word at or after `from`, or npos. A word that counts only whole can
    // be found at 0 alone, which also ends the loop in repValidText after one replacement.
    std::size_t findIn(const std::string& where, std::size_t from = 0) const {
        if (isOnlyWhole) return from == 0 && where == text ? 0 : std::string::npos;
        return where.find(text, from);
    }
};

/// The list's own caption is one of its words.
const std::vector<SensitiveWord>& sensitiveWords() {
    // Read once, so changes to the file show after a restart. A file that can't be read is logged
    // and leaves the list empty.
    static const std::vector<SensitiveWord> words = [] {
        const std::string path = "config/chat/sensitive.csv";
        const auto list = platform::readFile(path);
        if (!list) platform::logError("{} can't be read", path);
        std::vector<SensitiveWord> found;
        CsvReader rows(list.value_or(""));
        while (const CsvRow* row = rows.next())
            if (!(*row)[0].empty()) found.push_back({lowerCase((*row)[0]), (*row)[1] == "whole"});
        return found;
    }();
    return words;
}

bool isKept(char32_t c) {
    if (c >= 0x4E00 && c <= 0x9FA5) return true;
    return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || c == '_' || c == ' ';
}

/// Some of them turn the text that follows.
bool isUnseen(char32_t c) {
    return c < 0x20 || (c >= 0x7F && c < 0xA0) || (c >= 0x200B && c <= 0x200F) ||
           (c >= 0x2028 && c <= 0x202E) || (c >= 0x2060 && c <= 0x206F) || c == 0xFEFF;
}

FilteredText withoutUnseen(std::string_view text) {
    std::u32string characters = platform::decodeUtf8(text);
    const bool changed = std::erase_if(characters, isUnseen) > 0;
    // An unchanged text is handed back byte for byte instead of being encoded anew.
    return {changed ? platform::encodeUtf8(characters) : std::string(text), changed};
}

}  // namespace

FilteredText filter_spec_chars(std::string_view text) {
    std::u32string characters = platform::decodeUtf8(text);
    const bool changed = std::erase_if(characters, std::not_fn(isKept)) > 0;
    return {platform::encodeUtf8(characters), changed};
}

bool qyUtil::isValidText(std::string_view text) {
    if (text.find_first_of("'\"\\") != std::string_view::npos || withoutUnseen(text).changed) return false;
    const std::string lower = lowerCase(text);
    const auto isIn = [&](const SensitiveWord& word) { return word.findIn(lower) != std::string::npos; };
    return std::none_of(sensitiveWords().begin(), sensitiveWords().end(), isIn);
}

bool qyUtil::isName(std::string_view text) {
    constexpr std::size_t kLongest = 16;
    const std::string lower = lowerCase(text);
    // In a name all of them count, wherever they stand.
    const auto isIn = [&](const SensitiveWord& word) { return lower.find(word.text) != std::string::npos; };
    // The length counts characters, not bytes, so 16 Chinese characters fit. Blanks pass the
    // filter, which is why a name of nothing else is refused separately.
    return !trimmed(text).empty() && platform::decodeUtf8(text).size() <= kLongest &&
           !filter_spec_chars(text).changed && isValidText(text) &&
           std::ranges::none_of(sensitiveWords(), isIn);
}

std::string qyUtil::repValidText(std::string_view written) {
    constexpr std::string_view mask = "*****";
    // Unseen signs go first, or one placed inside a word would keep it from being found.
    const std::string text = withoutUnseen(written).text;
    const std::string lowered = lowerCase(text);
    std::string masked = lowered;
    for (const SensitiveWord& word : sensitiveWords()) {
        // The search goes on behind the mask, whose length may differ from the word's.
        for (std::size_t at = 0; (at = word.findIn(masked, at)) != std::string::npos; at += mask.size())
            masked.replace(at, word.text.size(), mask);
    }
    // Without a hit the message keeps its letter case; with one, all of it comes back in lower
    // case.
    return masked == lowered ? text : masked;
}
