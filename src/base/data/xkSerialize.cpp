/*
 * Writes values as table text and reads such text back. Writing recurses between xkSerialize and
 * entry. Reading is a recursive descent: Reader takes the text apart from front to back, and each
 * table gathers its entries in a Fields, which decides at the closing brace whether they make a
 * list or a record. A step that fails ends the whole reading, and xkUnserialize then gives an
 * empty list.
 */
#include "base/data/xkSerialize.h"

#include <charconv>

namespace {

bool isDigit(char c) { return c >= '0' && c <= '9'; }
bool isNameStart(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_'; }

std::string quoted(std::string_view text) {
    // The length is given because the last of the five characters is a zero, at which a plain
    // literal would end. Each one's escape stands at the same place in the next list.
    constexpr std::string_view special("\"\\\n\r\0", 5);
    // A line break is written as a backslash before a real break. The zero takes three digits, so
    // that a digit after it in the text isn't read as part of the escape.
    constexpr std::array<std::string_view, special.size()> escapes = {"\\\"", "\\\\", "\\\n", "\\r", "\\000"};
    std::string written = "\"";
    for (const char c : text) {
        const auto found = special.find(c);
        if (found == std::string_view::npos) {
            written += c;
        } else {
            written += escapes[found];
        }
    }
    return written + '"';
}

// Nothing needs its own word here, for xkSerialize writes it as an empty text, which could not be
// read back after the equals sign.
std::string entry(const std::string& key, const Value& value) {
    return fmt::format("[{}]={},\n", key, value.isNothing() ? "nil" : xkSerialize(value));
}

/// The fields of a table while it is read. Of two with one key the later one wins.
class Fields {
public:
    void put(std::string_view name, Value value) { named_[std::string(name)] = std::move(value); }

    // Items hold the keys 1 to n without a gap. The next key extends them, a whole number among
    // them replaces, and everything else waits outside: 0, negatives, fractions and keys beyond a
    // gap.
    void put(double number, Value value) {
        const auto next = static_cast<double>(items_.size() + 1);
        if (number == next) {
            // In {[3]=9, 1, 2, 5} the 9 waits outside until 5 arrives as the third item; it must
            // go, or key 3 would exist twice.
            if (!outside_.empty()) outside_.erase(number);
            items_.push_back(std::move(value));
        } else if (number >= 1 && number < next && number == std::floor(number)) {
            items_[static_cast<std::size_t>(number) - 1] = std::move(value);
        } else {
            outside_[number] = std::move(value);
        }
    }

    // Uses the fields up. Waiting keys that now follow on join the items first: {[2]=5, [1]=4}
    // becomes the list 4, 5. Nothing at the end is dropped, while nothing in the middle keeps its
    // place.
    Value table() && {
        while (!outside_.empty() && outside_.begin()->first == static_cast<double>(items_.size() + 1)) {
            items_.push_back(std::move(outside_.begin()->second));
            outside_.erase(outside_.begin());
        }
        while (!items_.empty() && items_.back().isNothing()) items_.pop_back();
        if (named_.empty() && outside_.empty()) return std::move(items_);

        // A record has only texts as keys, so numbers become their digits: {name = "a", [7] =
        // true, 5} gets the members name, 1 and 7.
        for (std::size_t i = 0; i < items_.size(); ++i) put(std::to_string(i + 1), std::move(items_[i]));
        for (auto& [number, value] : outside_) put(numberText(number), std::move(value));
        return std::move(named_);
    }

private:
    Value::List items_;
    /// Numbered fields that don't join the items.
    std::map<double, Value> outside_;
    Value::Record named_;
};

/// The steps answer false when the text is not what they read, wherever they stand then.
class Reader {
public:
    explicit Reader(std::string_view text) : at_(text.data()), end_(at_ + text.size()) {}

    // The order counts: peek passes the blanks at the end before the place is compared. The
    // comparison tells the real end from a zero character in the text.
    bool readAll(Value& into) { return readValue(into) && peek() == '\0' && at_ == end_; }

private:
    // Bounds the recursion, so that deeply nested text fails instead of using up the stack.
    static constexpr int kDeepest = 100;

    /// The next character after blanks; '\0' at the end.
    char peek() {
        while (at_ != end_ && (*at_ == ' ' || *at_ == '\t' || *at_ == '\r' || *at_ == '\n')) ++at_;
        return at_ == end_ ? '\0' : *at_;
    }

    // Moves on only if the wanted character comes next; blanks before it are passed either way.
    bool take(char wanted) {
        if (peek() != wanted || at_ == end_) return false;
        ++at_;
        return true;
    }

    // Chooses by the first character without taking it. The steps for numbers and texts rely on
    // that: they look at the current character without checking for the end.
    bool readValue(Value& into) {
        const char first = peek();
        if (first == '{') return readTable(into);
        if (first == '"' || first == '\'') return readText(into);
        if (first == '-' || isDigit(first)) return readNumber(into);
        return isNameStart(first) && readWord(into);
    }

    bool readTable(Value& into) {
        if (++depth_ > kDeepest) return false;
        Fields fields;
        // Counts only elements without a key, as keys in brackets don't move it: in {[1]=4, 5} the
        // 5 also gets key 1 and wins.
        double position = 0;
        take('{');
        while (!take('}')) {
            if (!readField(fields, position)) return false;
            // A separator may be left out only before the closing brace, and one may also stand
            // there: {1,2,} is read, {1 2} is not.
            if (!take(',') && !take(';') && peek() != '}') return false;
        }
        --depth_;
        into = std::move(fields).table();
        return true;
    }

    bool readField(Fields& fields, double& position) {
        Value value;
        if (take('[')) {
            Value key;
            if (!readValue(key) || !take(']') || !take('=') || !readValue(value)) return false;
            if (key.isNumber()) fields.put(key.number(), std::move(value));
            if (key.isText()) fields.put(key.text(), std::move(value));
            // Only numbers and texts can be keys; true, nil or a table in the brackets makes the
            // text unreadable.
            return key.isNumber() || key.isText();
        }
        const std::string_view name = takeName();
        if (!readValue(value)) return false;
        if (name.empty()) {
            fields.put(++position, std::move(value));
        } else {
            fields.put(name, std::move(value));
        }
        // Refuses the reserved words as bare names, as in {nil = 1}. An element without a name
        // passes, since the empty name is none of them.
        return !isWord(name);
    }

    /// The name of a "name = value"; "" where none begins.
    std::string_view takeName() {
        if (!isNameStart(peek())) return {};
        const char* begin = at_;
        const std::string_view name = readName();
        if (take('=')) return name;
        // Without an equals sign the word was a value, such as true, so readValue has to find it
        // again from its start.
        at_ = begin;
        return {};
    }

    std::string_view readName() {
        const char* begin = at_;
        while (at_ != end_ && (isNameStart(*at_) || isDigit(*at_))) ++at_;
        return {begin, at_};
    }

    static bool isWord(std::string_view name) { return name == "nil" || name == "true" || name == "false"; }

    bool readWord(Value& into) {
        const std::string_view word = readName();
        into = word == "nil" ? Value() : Value(word == "true");
        return isWord(word);
    }

    bool skipDigits() {
        const char* begin = at_;
        while (at_ != end_ && isDigit(*at_)) ++at_;
        return at_ != begin;
    }

    bool readNumber(Value& into) {
        const char* begin = at_;
        if (*at_ == '-') ++at_;
        const std::string_view digits(at_, end_);
        // from_chars knows no 0x, so reading begins behind it and the sign is applied afterwards:
        // -0x10 gives -16. No digits, or more than 64 bits, is a failure.
        if (digits.starts_with("0x") || digits.starts_with("0X")) {
            std::uint64_t number = 0;
            const auto read = std::from_chars(at_ + 2, end_, number, 16);
            at_ = read.ptr;
            into = *begin == '-' ? -static_cast<double>(number) : static_cast<double>(number);
            return read.ec == std::errc();
        }
        if (!skipDigits()) return false;
        // Digits must stand on both sides of the point, so "1." is refused.
        if (skip(".") && !skipDigits()) return false;
        if (skip("eE") && (skip("+-"), !skipDigits())) return false;
        double number = 0;
        std::from_chars(begin, at_, number);
        into = number;
        return true;
    }

    bool skip(std::string_view any) {
        const bool found = at_ != end_ && any.find(*at_) != std::string_view::npos;
        if (found) ++at_;
        return found;
    }

    bool readText(Value& into) {
        const char quote = *at_++;
        std::string text;
        while (at_ != end_ && *at_ != quote) {
            // A bare line break ends the reading; one after a backslash goes through readEscape
            // and belongs to the text.
            if (*at_ == '\n') return false;
            if (*at_ != '\\') {
                text += *at_++;
            } else if (!readEscape(text)) {
                return false;
            }
        }
        if (at_ == end_) return false;
        ++at_;
        into = std::move(text);
        return true;
    }

    bool readEscape(std::string& text) {
        if (++at_ == end_) return false;
        // Up to three decimal digits name a byte: \065 is "A". Above 255 the text is unreadable.
        if (isDigit(*at_)) {
            int byte = 0;
            for (int digits = 0; digits < 3 && at_ != end_ && isDigit(*at_); ++digits)
                byte = byte * 10 + (*at_++ - '0');
            text += static_cast<char>(byte);
            return byte <= 255;
        }
        // Each letter's meaning stands at the same place in the second text. The last one is a
        // real line break, as quoted writes it.
        constexpr std::string_view letters = "nrtabfv\\\"'\n";
        constexpr std::string_view meanings = "\n\r\t\a\b\f\v\\\"'\n";
        const auto found = letters.find(*at_++);
        if (found == std::string_view::npos) return false;
        text += meanings[found];
        return true;
    }

    const char* at_;
    const char* end_;
    int depth_ = 0;
};

}  // namespace

std::string xkSerialize(const Value& value) {
    if (value.isTruth()) return value.truth() ? "true" : "false";
    if (value.isText()) return quoted(value.text());
    if (!value.isTable())
        return value.isNumber() ? fmt::format("{:.14g}", value.number() + 0.0) : value.text();

    std::string written = "{\n";
    for (std::size_t i = 0; i < value.items().size(); ++i) written += entry(std::to_string(i + 1), value[i]);
    for (const auto& [name, member] : value.members()) written += entry(quoted(name), member);
    return written + '}';
}

Value xkUnserialize(std::string_view text) {
    Value value;
    // A half-read value is thrown away, never returned.
    return Reader(text).readAll(value) ? value : Value::list();
}

Value qyUtil::parseStr2Table(std::string_view text) {
    std::string braced(text);
    // Replaces every square bracket, also those inside quoted texts, so keys in brackets can't be
    // used here: [[1,-1],[2]] becomes {{1,-1},{2}}.
    std::replace(braced.begin(), braced.end(), '[', '{');
    std::replace(braced.begin(), braced.end(), ']', '}');
    return xkUnserialize(braced);
}
