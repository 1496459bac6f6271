/*
 * Wraps one parsed source in a shared object that can't be changed through its handle, and leaves
 * building and timelines to the functions of `layout`. Each build makes a new tree, so one layout
 * can serve many windows.
 */
#include "engine/Layout.h"

#include "engine/layout/Builder.h"
#include "engine/layout/Timeline.h"

namespace engine {

// Defined here so that Layout.h needs none of the headers in engine/layout.
struct Layout::Inner {
    std::shared_ptr<const layout::Source> source;
};

Layout::Layout() : inner_(std::make_unique<Inner>()) {}
// Stands where `Inner` is complete, as the unique_ptr can't delete an incomplete type.
Layout::~Layout() = default;

std::shared_ptr<const Layout> Layout::load(std::string_view name) {
    auto loaded = std::make_shared<Layout>();
    // The other methods dereference the source, so it must be set before the layout is handed out.
    loaded->inner_->source = layout::Source::layout(name);
    return loaded;
}

std::shared_ptr<const Layout> Layout::parse(std::string_view xml, std::string_view name) {
    auto parsed = std::make_shared<Layout>();
    parsed->inner_->source = layout::Source::parse(xml, name);
    return parsed;
}

NodePtr Layout::build(Rect seen) const {
    const layout::Source& source = *inner_->source;
    // Turns the seen part into margins: seen from x = 100 to 1380, the design's 1480 leave 100 on
    // either side.
    const Edges unseen{seen.left(), kDesignSize.width - seen.right(), kDesignSize.height - seen.top(),
                       seen.bottom()};
    const layout::Surroundings screen{{{0, 0}, kDesignSize}, false, unseen};
    if (NodePtr root = isEmpty() ? nullptr : layout::build({&source, source.root()}, screen)) {
        layout::playAutomaticTimelines(source, *root);
        return root;
    }
    // Stands in both for an empty layout and for a root that the builder didn't make.
    auto empty = make<Node>();
    empty->setContentSize(kDesignSize);
    return empty;
}

NodePtr Layout::buildTemplate(std::string_view name, Size room) const {
    const layout::Element element = layout::findTemplate(*inner_->source, name);
    NodePtr node = element.node ? layout::build(element, {{{}, room}, true}, {nullptr, 1}) : nullptr;
    if (!element.node) element.complain(fmt::format("there is no template \"{}\"", name));
    return node ? node : make<Node>();
}

std::string Layout::setting(std::string_view name) const {
    for (const auto attribute : inner_->source->root().attributes()) {
        if (attribute.name() == name) return attribute.value();
    }
    // A missing attribute thus looks the same as an empty one.
    return "";
}

bool Layout::isEmpty() const { return !inner_->source->root(); }

bool Layout::play(std::string_view timeline, Node& tree) const {
    return layout::playTimeline(*inner_->source, timeline, tree);
}

void Layout::showSamples(bool shows) { layout::setShowsSamples(shows); }

void Layout::setTranslation(std::function<std::string(std::string_view caption)> translation) {
    layout::setTranslation(std::move(translation));
}

}  // namespace engine
