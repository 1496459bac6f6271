/*
 * Reads a JSON file into a Value and finds lines for messages. When readJson yields nothing,
 * loadJson has the text parsed a second time to name the line.
 */
#include "base/data/loadJson.h"

#include <boost/json/stream_parser.hpp>

#include "base/data/Json.h"
#include "platform/Files.h"
#include "platform/Log.h"

namespace {

/// The first line with something that can't stand there; the last one of a text that breaks off.
auto faultyLine(std::string_view text) {
    boost::json::stream_parser parser;
    boost::json::error_code error;
    // Stops at the first character that doesn't fit, also after a complete value: the breaks
    // before it give the line.
    const std::size_t understood = parser.write_some(text.data(), text.size(), error);
    return 1 + std::ranges::count(text.substr(0, understood), '\n');
}

}  // namespace

std::ptrdiff_t lineOfMember(std::string_view json, std::string_view name) {
    int depth = 0;
    std::size_t at = 0;
    for (; at < json.size(); ++at) {
        if (json[at] == '{' || json[at] == '[') ++depth;
        if (json[at] == '}' || json[at] == ']') --depth;
        // Texts are skipped whole, so a bracket inside one doesn't change the depth.
        if (json[at] != '"') continue;
        const std::size_t begin = at + 1;
        for (++at; at < json.size() && json[at] != '"'; ++at)
            if (json[at] == '\\') ++at;
        // Depth 1 is the outermost record; the same name in a nested one is passed over.
        if (depth == 1 && json.substr(begin, at - begin) == name) break;
    }
    return 1 + std::ranges::count(json.substr(0, at), '\n');
}

std::optional<Value> loadJson(const std::string& path) {
    const auto text = platform::readFile(path);
    if (!text) return platform::logError("{} is missing", path), std::nullopt;
    auto read = readJson(*text);
    if (!read) platform::logError("{}:{} is no JSON", path, faultyLine(*text));
    return read;
}
