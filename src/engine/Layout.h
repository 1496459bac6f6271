#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/Node.h"

namespace engine {

/// Of every screen, in points.
inline constexpr Size kDesignSize{1480, 720};

/// A layout file of ui/layout. Windows build their trees from it and find the controls by name or
/// tag. docs/layouts.md tells what may stand in such a file.
class Layout {
public:
    /// The file by its name without folder and ending ("bag"); an empty layout, with a log line, when it is
    /// missing or malformed.
    static std::shared_ptr<const Layout> load(std::string_view name);
    static std::shared_ptr<const Layout> parse(std::string_view xml, std::string_view name);

    /// A new tree of the whole file, of the design's size. Its controls keep to the part of it that the
    /// screen shows.
    NodePtr build(Rect seen = {{0, 0}, kDesignSize}) const;
    /// A new tree of one <template>, for rows, cells and pages; an empty node when there is none. Sizes in
    /// percent are parts of the room that it gets.
    NodePtr buildTemplate(std::string_view name, Size room = kDesignSize) const;
    /// An attribute of the file's root element: kind, money, rule ...
    std::string setting(std::string_view name) const;
    bool isEmpty() const;
    /// Starts a <timeline> on a tree built from this file; false when there is none of that name.
    bool play(std::string_view timeline, Node& tree) const;

    /// Whether controls show the `sample` texts and rows of their files, for pictures of layouts.
    static void showSamples(bool shows);
    /// Gives every caption of a layout, "@10013" or plain, in the player's language.
    static void setTranslation(std::function<std::string(std::string_view caption)> translation);

    Layout();
    ~Layout();

private:
    struct Inner;
    std::unique_ptr<Inner> inner_;
};

}  // namespace engine
