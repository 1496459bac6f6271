#include "base/data/Json.h"

#include <array>
#include <boost/json/monotonic_resource.hpp>
#include <boost/json/parse.hpp>
#include <boost/json/serialize.hpp>

namespace {

namespace json = boost::json;

constexpr std::size_t kDeepest = 64;

Value fromJson(const json::value& read) {
    switch (read.kind()) {
        case json::kind::null:
            return {};
        case json::kind::bool_:
            return read.get_bool();
        case json::kind::int64:
            return read.get_int64();
        case json::kind::uint64:  // only what no int64 holds; as a text it keeps its digits
            return std::to_string(read.get_uint64());
        case json::kind::double_:
            return read.get_double();
        case json::kind::string:
            return std::string_view(read.get_string());
        case json::kind::array: {
            Value::List items;
            items.reserve(read.get_array().size());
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

void write(const Value& value, std::string& out) {
    bool isFirst = true;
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
            if (member.isNothing()) continue;
            separate();
            out += json::serialize(json::string_view(name)) + ":";
            write(member, out);
        }
        out += '}';
    } else if (value.isText()) {
        out += json::serialize(json::string_view(value.text()));
    } else if (value.isTruth()) {
        out += value.truth() ? "true" : "false";
    } else if (value.isNumber() && std::isfinite(value.number())) {
        out += value.digits();
    } else {
        out += "null";
    }
}

}  // namespace

std::optional<Value> readJson(std::string_view text) {
    json::parse_options options;
    options.max_depth = kDeepest;
    json::error_code error;
    std::array<unsigned char, 32 << 10> room;  // most texts need no more
    json::monotonic_resource shortLived(room.data(), room.size());
    const json::value read =
        json::parse(json::string_view(text.data(), text.size()), error, &shortLived, options);
    if (error) return std::nullopt;
    return fromJson(read);
}

std::string writeJson(const Value& value) {
    std::string out;
    write(value, out);
    return out;
}
