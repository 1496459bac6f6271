/*
 * Turns JSON text into `Value` trees and back with the help of Boost.JSON. Reading parses into a
 * tree of the library's own first and then copies that into a `Value`, so nothing refers to the
 * parser's memory afterwards. The mere check runs a parser under the same options with a handler
 * that keeps nothing. Writing goes down the tree and appends to a single string. Members that are
 * null are dropped both ways, while null items of a list keep their place.
 */
#include "base/data/Json.h"

#include <array>
#include <boost/json/basic_parser_impl.hpp>
#include <boost/json/monotonic_resource.hpp>
#include <boost/json/parse.hpp>
#include <boost/json/serialize.hpp>

namespace {

namespace json = boost::json;

// Also bounds the recursion of `fromJson`, which goes one call deeper for each level of nesting.
constexpr std::size_t kDeepest = 64;

Value fromJson(const json::value& read) {
    switch (read.kind()) {
        case json::kind::null:
            return {};
        case json::kind::bool_:
            return read.get_bool();
        // `Value` holds it as a double up to 2^53 and as an integer beyond, so 9007199254740993
        // keeps its last digit.
        case json::kind::int64:
            return read.get_int64();
        case json::kind::uint64:  // only what no int64 holds; as a text it keeps its digits
            return std::to_string(read.get_uint64());
        case json::kind::double_:
            return read.get_double();
        case json::kind::string:
            // `Value` makes a string of its own from the view, which has to be: the parsed tree is
            // gone once `readJson` returns.
            return std::string_view(read.get_string());
        case json::kind::array: {
            Value::List items;
            items.reserve(read.get_array().size());
            // Nulls stay in as nothing, so that later items keep their positions: [1,null,3] gives
            // three items.
            for (const auto& item : read.get_array()) items.push_back(fromJson(item));
            return items;
        }
        case json::kind::object: {
            Value::Record members;
            for (const auto& member : read.get_object()) {
                if (member.value().is_null()) continue;  // as good as absent
                // Most texts were written in this order.
                members.insert_or_assign(members.end(), std::string(member.key()), fromJson(member.value()));
            }
            return members;
        }
    }
    return {};
}

/// Takes all that a parser reads, and leaves it.
struct Nobody {
    // As an unsigned size, -1 is the largest there is, so no length is refused.
    static constexpr std::size_t max_object_size = -1, max_array_size = -1, max_key_size = -1,
                                 max_string_size = -1;
    // NOLINTBEGIN: the parser asks for these names
    bool on_document_begin(json::error_code&) { return true; }
    // Every handler answers true, because false would stop the parser.
    bool on_document_end(json::error_code&) { return true; }
    bool on_object_begin(json::error_code&) { return true; }
    bool on_object_end(std::size_t, json::error_code&) { return true; }
    bool on_array_begin(json::error_code&) { return true; }
    bool on_array_end(std::size_t, json::error_code&) { return true; }
    // Keys and texts may arrive in several parts before the closing call. Nothing has to be put
    // together here, as only the grammar counts.
    bool on_key_part(json::string_view, std::size_t, json::error_code&) { return true; }
    bool on_key(json::string_view, std::size_t, json::error_code&) { return true; }
    bool on_string_part(json::string_view, std::size_t, json::error_code&) { return true; }
    bool on_string(json::string_view, std::size_t, json::error_code&) { return true; }
    bool on_number_part(json::string_view, json::error_code&) { return true; }
    bool on_int64(std::int64_t, json::string_view, json::error_code&) { return true; }
    bool on_uint64(std::uint64_t, json::string_view, json::error_code&) { return true; }
    bool on_double(double, json::string_view, json::error_code&) { return true; }
    bool on_bool(bool, json::error_code&) { return true; }
    bool on_null(json::error_code&) { return true; }
    bool on_comment_part(json::string_view, json::error_code&) { return true; }
    bool on_comment(json::string_view, json::error_code&) { return true; }
    // NOLINTEND
};

// `readJson` and `isJson` must both use these, or they would disagree about what is nested too
// deep. The other options keep their defaults, which refuse comments and trailing commas.
json::parse_options readingOptions() {
    json::parse_options options;
    options.max_depth = kDeepest;
    return options;
}

void writeText(std::string_view text, std::string& out) {
    // Without the cast the bytes of UTF-8 letters would be negative where char is signed, and
    // count as control characters.
    const auto isPlain = [](char c) { return static_cast<unsigned char>(c) >= ' ' && c != '"' && c != '\\'; };
    if (!std::ranges::all_of(text, isPlain)) {
        // The library escapes the text and puts the quotes around it too.
        out += json::serialize(json::string_view(text));
        return;
    }
    out += '"';
    out += text;
    out += '"';
}

void write(const Value& value, std::string& out) {
    bool isFirst = true;
    // Puts a comma before each entry but the first; every call of `write` has its own `isFirst`,
    // so nested lists don't disturb the outer one.
    const auto separate = [&] {
        if (!std::exchange(isFirst, false)) out += ',';
    };
    if (value.isList()) {
        out += '[';
        for (const Value& item : value.items()) {
            separate();
            write(item, out);
        }
        out += ']';
    } else if (value.isRecord()) {
        out += '{';
        for (const auto& [name, member] : value.members()) {
            // Has to come before `separate`, or a skipped member would leave a stray comma. With a
            // = nothing and b = 1 the result is {"b":1}.
            if (member.isNothing()) continue;
            separate();
            writeText(name, out);
            out += ':';
            write(member, out);
        }
        out += '}';
    } else if (value.isText()) {
        writeText(value.text(), out);
    } else if (value.isTruth()) {
        out += value.truth() ? "true" : "false";
    } else if (value.isNumber() && std::isfinite(value.number())) {
        // Not `text`, which rounds to 14 significant digits and would spoil what is read back.
        out += value.digits();
    } else {
        // Nothing ends up here, and so do infinities and NaN, for which JSON has no spelling.
        out += "null";
    }
}

}  // namespace

std::optional<Value> readJson(std::string_view text) {
    json::error_code error;
    std::array<unsigned char, 32 << 10> room;  // most texts need no more
    // Hands out `room` first and turns to the heap when that is used up. It must be declared
    // before `read`, whose memory it owns, so that it is destroyed after it.
    json::monotonic_resource shortLived(room.data(), room.size());
    const json::value read =
        json::parse(json::string_view(text.data(), text.size()), error, &shortLived, readingOptions());
    if (error) return std::nullopt;
    return fromJson(read);
}

bool isJson(std::string_view text) {
    json::basic_parser<Nobody> parser(readingOptions());
    json::error_code error;
    // The false says that no more text follows, which makes a cut-off "[1," an error. Text behind
    // a complete document is no error to this parser, it merely stays unread: for "{} x" the count
    // falls short of the size.
    return parser.write_some(false, text.data(), text.size(), error) == text.size() && !error;
}

std::string writeJson(const Value& value) {
    std::string out;
    write(value, out);
    return out;
}
