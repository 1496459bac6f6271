#pragma once
#include "engine/Geometry.h"
#include "engine/layout/Source.h"

namespace engine::layout {

/// ui/styles.xml: what controls, skins and text styles say where a layout says nothing.
class StyleSheet {
public:
    static const StyleSheet& shared();

    /// Empty elements for unknown names.
    Element control(std::string_view kind) const { return entry("controls", kind); }
    Element skin(std::string_view name) const { return entry("skins", name); }
    Element text(std::string_view style) const { return entry("texts", style); }
    std::optional<Color> color(std::string_view name) const;

private:
    explicit StyleSheet(std::shared_ptr<const Source> source);
    Element entry(const char* table, std::string_view name) const;

    std::shared_ptr<const Source> source_;
    std::map<std::string, pugi::xml_node, std::less<>> entries_;  ///< by "table/name"
};

}  // namespace engine::layout
