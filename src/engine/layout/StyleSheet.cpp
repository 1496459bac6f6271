/*
 * Looks up text styles, colors and defaults in ui/styles.xml, which is read once, on first use.
 * Entries are indexed by table and name, and textStyle reads one through the same Attributes that
 * layouts use.
 */
#include "engine/layout/StyleSheet.h"

#include "engine/Styles.h"
#include "engine/layout/Attributes.h"
#include "engine/layout/Words.h"

namespace engine {

TextStyle textStyle(std::string_view name) {
    return layout::Attributes({layout::StyleSheet::shared().text(name)}, {}, {}).textStyle();
}

Color styleColor(std::string_view name) { return layout::StyleSheet::shared().color(name).value_or(kWhite); }

TextStyle styleByTag(TextStyle style, int tag) {
    constexpr float kOutline = 1.1f;
    // Titles always get gradient and outline. Other tags below 1000 get the outline only if some
    // color channel exceeds 10, so {10, 10, 10} stays plain.
    const bool title = tag >= 8000 && tag <= 8999;
    const bool nearlyBlack = std::max({style.color.r, style.color.g, style.color.b}) <= 10;
    if (title) style.gradient = textStyle("title").gradient;
    if (title || (tag < 1000 && !nearlyBlack)) style.outline = kOutline;
    return style;
}

namespace layout {

const StyleSheet& StyleSheet::shared() {
    static const StyleSheet sheet(Source::read("ui/styles.xml"));
    return sheet;
}

StyleSheet::StyleSheet(std::shared_ptr<const Source> source) : source_(std::move(source)) {
    for (const auto table : source_->root().children()) {
        for (const auto entry : table.children()) {
            // The first of two entries with the same name wins. The nodes point into the document,
            // so source_ must stay held.
            entries_.emplace(fmt::format("{}/{}", table.name(), entry.name()), entry);
        }
    }
}

Element StyleSheet::entry(const char* table, std::string_view name) const {
    const auto found = entries_.find(fmt::format("{}/{}", table, name));
    return {source_.get(), found == entries_.end() ? pugi::xml_node() : found->second};
}

std::optional<Color> StyleSheet::color(std::string_view name) const {
    if (name.starts_with('#')) return readColor(name);
    const auto colors = source_->root().child("colors");
    // Colors are attributes of one element, unlike the other tables, and so are not in entries_.
    const auto found = colors.find_attribute([&](auto attribute) { return attribute.name() == name; });
    return found ? readColor(found.value()) : std::nullopt;
}

}  // namespace layout
}  // namespace engine
