/*
 * Reads numbers, colours and lists out of attribute text. The text functions return views into the
 * caller's text, which must outlive them, and the readers answer nullopt unless the text makes
 * sense to its end.
 */
#include "engine/layout/Words.h"

#include <charconv>

namespace engine::layout {

std::string_view trimmed(std::string_view text) {
    constexpr std::string_view kSpace = " \t\r\n";
    const auto first = text.find_first_not_of(kSpace);
    return first == text.npos ? std::string_view()
                              : text.substr(first, text.find_last_not_of(kSpace) - first + 1);
}

// Gives at least one word, even for empty text, so front and back can be used unchecked. Empty
// words are kept: "a,,b" gives three.
std::vector<std::string_view> splitWords(std::string_view text, char separator) {
    std::vector<std::string_view> words;
    while (true) {
        const auto end = text.find(separator);
        words.push_back(trimmed(text.substr(0, end)));
        if (end == text.npos) return words;
        text.remove_prefix(end + 1);
    }
}

std::optional<float> readNumber(std::string_view text) {
    text = trimmed(text);
    // from_chars takes a minus but no plus.
    if (text.starts_with('+')) text.remove_prefix(1);
    float number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Checking the end turns down "12px"; from_chars also reads "inf" and "nan", which isfinite
    // turns down.
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number))
        return std::nullopt;
    return number;
}

std::optional<Color> readColor(std::string_view text) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 4)) return std::nullopt;
    std::string digits;
    // The short form doubles each digit, so "#f80" becomes "ff8800" and both forms leave six
    // digits.
    for (const char digit : text.substr(1)) digits.append(text.size() == 4 ? 2 : 1, digit);
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + 6, value, 16);
    if (error != std::errc() || end != digits.data() + 6) return std::nullopt;
    return Color::hex(value);
}

}  // namespace engine::layout
