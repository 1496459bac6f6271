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
    const std::size_t understood = parser.write_some(text.data(), text.size(), error);
    return 1 + std::ranges::count(text.substr(0, understood), '\n');
}

}  // namespace

std::optional<Value> loadJson(const std::string& path) {
    const auto text = platform::readFile(path);
    if (!text) return platform::logError("{} is missing", path), std::nullopt;
    auto read = readJson(*text);
    if (!read) platform::logError("{}:{} is no JSON", path, faultyLine(*text));
    return read;
}
