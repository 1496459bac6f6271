/*
 * Loads XML files and keeps their text beside the parsed tree, so that a node's offset can be
 * turned into a line for the log. Layouts are shared through a cache by name until
 * dropUnusedLayouts clears those that nobody holds.
 */
#include "engine/layout/Source.h"

#include <iterator>

#include "engine/layout/dropUnusedLayouts.h"
#include "platform/Files.h"
#include "platform/Log.h"

namespace engine::layout {

namespace {

// Failed loads stay here too, as empty documents, so a missing file is not read again at each
// request.
std::map<std::string, std::shared_ptr<const Source>, std::less<>> g_layouts;

}  // namespace

std::shared_ptr<const Source> Source::layout(std::string_view name) {
    auto found = g_layouts.find(name);
    if (found == g_layouts.end())
        found = g_layouts.emplace(name, read(fmt::format("ui/layout/{}.xml", name))).first;
    return found->second;
}

void dropUnusedLayouts() {
    // A count of 1 is the cache's own. An Element has only a bare pointer and does not count.
    std::erase_if(g_layouts, [](const auto& layout) { return layout.second.use_count() == 1; });
}

std::shared_ptr<const Source> Source::read(const std::string& path) {
    const auto xml = platform::readFile(path);
    if (!xml) {
        platform::logError("{}: there is no such file", path);
        return std::make_shared<Source>();
    }
    return parse(*xml, path);
}

std::shared_ptr<const Source> Source::parse(std::string_view xml, std::string_view name) {
    auto source = std::make_shared<Source>();
    source->name_ = name;
    source->text_ = xml;
    const auto result =
        source->document_.load_buffer(xml.data(), xml.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) {
        platform::logError("{}:{}: {}", name, source->lineAt(result.offset), result.description());
        // Drops the part that was parsed before the error.
        source->document_.reset();
    }
    return source;
}

void Source::complain(pugi::xml_node where, std::string_view what) const {
    const std::string line = fmt::format("{}:{}: {}", name_, lineAt(where.offset_debug()), what);
    if (complaints_.insert(line).second) platform::logWarning("{}", line);
}

int Source::lineAt(std::ptrdiff_t offset) const {
    const auto length = std::clamp<std::ptrdiff_t>(offset, 0, static_cast<std::ptrdiff_t>(text_.size()));
    return 1 + static_cast<int>(std::count(text_.begin(), text_.begin() + length, '\n'));
}

}  // namespace engine::layout
