/*
 * Fills printf-like placeholders without handing the text to printf. formatTextWith copies plain
 * text up to each percent sign, lets takePlaceholder read what follows, and has fill turn the next
 * value into text. The value decides with the placeholder how it is shown, so a mismatch of kinds
 * still yields text.
 */
#include "base/text/formatText.h"

namespace {

// Bounds both width and precision, so a text can't ask for endless padding or digits.
constexpr int kWidest = 100;

struct Placeholder {
    bool left = false;
    bool plus = false;
    bool zeros = false;
    int width = 0;
    int precision = -1;
    char kind = 0;
};

// Takes all digits even past the cap, which also prevents overflow: "999" is used up and gives
// 100. Without a digit the result is 0.
int takeNumber(std::string_view& text) {
    int number = 0;
    for (; !text.empty() && text[0] >= '0' && text[0] <= '9'; text.remove_prefix(1))
        number = std::min(number * 10 + (text[0] - '0'), kWidest);
    return number;
}

/// Takes what follows the percent sign; without a kind when that is no placeholder.
Placeholder takePlaceholder(std::string_view& text) {
    Placeholder found;
    // Reads from a copy, and text moves on only once a kind is found. In "5%-off" the minus is
    // taken as a flag, but "o" is no kind, so "-off" remains to be printed.
    std::string_view rest = text;
    for (; !rest.empty(); rest.remove_prefix(1)) {
        if (rest[0] == '-')
            found.left = true;
        else if (rest[0] == '+')
            found.plus = true;
        else if (rest[0] == '0')
            found.zeros = true;
        else
            break;
    }
    found.width = takeNumber(rest);
    if (rest.starts_with('.')) {
        rest.remove_prefix(1);
        found.precision = takeNumber(rest);
    }
    if (rest.empty() || std::string_view("diufgxXs%").find(rest[0]) == std::string_view::npos) return {};
    found.kind = rest[0];
    text = rest.substr(1);
    return found;
}

std::string numberAs(const Placeholder& placeholder, const Value& value) {
    const int precision = placeholder.precision < 0 ? 6 : placeholder.precision;
    switch (placeholder.kind) {
        case 'f':
            return fmt::format("{:.{}f}", value.number(), precision);
        case 'g':
            return fmt::format("{:.{}g}", value.number(), precision);
        case 'x':
            return fmt::format("{:x}", value.whole());
        case 'X':
            return fmt::format("{:X}", value.whole());
        default:
            // 0.29 * 100 is a hair below 29, and must read as that.
            return std::to_string(Value(value.number() + std::copysign(1e-9, value.number())).whole());
    }
}

std::string fill(const Placeholder& placeholder, const Value& value) {
    std::string shown = value.text();
    // Text that reads as a number counts as one, so "12" works with %02d. Since number() alone
    // can't tell zero from a word, "0" is compared as text.
    const bool isNumber = value.isNumber() || value.number() != 0 || shown == "0";
    const bool asNumber = isNumber && placeholder.kind != 's';
    if (asNumber) {
        shown = numberAs(placeholder, value);
        if (placeholder.plus && !shown.starts_with('-')) shown = '+' + shown;
    }
    // Width counts bytes, not characters, so text beyond ASCII gets fewer blanks than its length
    // suggests.
    const auto width = static_cast<std::size_t>(placeholder.width);
    if (shown.size() >= width) return shown;
    const std::size_t missing = width - shown.size();
    if (placeholder.left) return shown.append(missing, ' ');
    if (!asNumber || !placeholder.zeros) return shown.insert(0, missing, ' ');
    // Zeros go behind the sign: -42 in %05d becomes "-0042".
    const std::size_t sign = shown.starts_with('-') || shown.starts_with('+');
    return shown.insert(sign, missing, '0');
}

}  // namespace

std::string formatTextWith(std::string_view text, const Value::List& values) {
    std::string filled;
    auto next = values.begin();
    while (true) {
        const std::size_t percent = text.find('%');
        filled += text.substr(0, percent);
        if (percent == std::string_view::npos) return filled;
        text.remove_prefix(percent + 1);

        const Placeholder placeholder = takePlaceholder(text);
        if (!placeholder.kind || placeholder.kind == '%') {
            // Uses up no value. If no placeholder was found, the characters after the sign follow
            // as plain text in the next round.
            filled += '%';
        } else if (next != values.end()) {
            // Filled text goes straight to the result and isn't searched again, so a percent sign
            // within a value stays as it is.
            filled += fill(placeholder, *next++);
        }
    }
}
