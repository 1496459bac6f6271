/*
 * Turns an element of a layout into a node with everything in it. build() resolves an include,
 * finds the kind's maker and defaults, creates and dresses the node, and has buildChildren() fill
 * it, which calls build() again for each child. Children reach the attributes of the control
 * around them through Scope, a plain pointer, so those attributes have to outlive their building.
 * Placing the node and complaining about unread attributes come last, since both depend on what
 * happened before.
 */
#include "engine/layout/Builder.h"

#include <cstring>
#include <ranges>

#include "engine/Arrangement.h"
#include "engine/layout/Controls.h"
#include "engine/layout/StyleSheet.h"

namespace engine::layout {

namespace {

// Bounds both the chain of kinds and the depth of elements, so that circles in either come to an
// end.
constexpr int kDeepest = 40;

struct Kind {
    Maker make = nullptr;
    std::vector<Element> defaults;  ///< the most special first
};

/// A kind of the style sheet may be another with defaults and parts of its own: a tab `is` a button.
Kind findKind(std::string_view name) {
    // Where a tab is a button, the defaults are the tab's and then the button's, and the maker is
    // the one found for the last name reached. The kinds before it need no maker of their own.
    Kind kind;
    for (int steps = 0; steps < kDeepest; ++steps) {
        const Element defaults = StyleSheet::shared().control(name);
        if (defaults.node) kind.defaults.push_back(defaults);
        const std::string_view basis = defaults.node.attribute("is").value();
        // A kind that the style sheet lacks has an empty node, whose attributes read as empty, so
        // the chain ends here as well.
        if (basis.empty()) break;
        name = basis;
    }
    kind.make = findMaker(name);
    return kind;
}

// Lets a template leave out parts: if="{icon}" is empty, and the part is dropped, when the owner
// has no icon.
bool isWanted(const Attributes& attributes) {
    if (!attributes.has("if")) return true;
    const std::string condition = attributes.text("if");
    return !condition.empty() && condition != "false" && condition != "0";
}

// Tag, opacity and anchor fall back to what the node already has, and "cascade" and "solid" can
// only switch something on, so the maker's settings for these survive where the layout is silent.
void dress(Node& node, const Attributes& attributes) {
    node.setName(attributes.text("name"));
    node.setTag(attributes.whole("tag", node.tag()));
    node.setZOrder(attributes.whole("z"));
    node.setRotation(attributes.number("rotation"));
    node.setScale(attributes.number("scale", 1));
    node.setMirrored(attributes.flag("mirrored"));
    node.setVisible(attributes.flag("visible", true));
    node.setGrey(attributes.flag("grey"));
    node.setOpacity(attributes.whole("opacity", node.opacity()));
    if (attributes.flag("cascade")) node.setCascadesOpacity(true);
    node.setAnchor(attributes.pair("anchor", node.anchor()));
    if (attributes.flag("solid")) node.setTouchHandler([](const Touch&) { return true; });
}

/// Puts a control where its `at` says, in the middle of its parent where it says nothing.
void stand(Node& node, const Attributes& attributes, const Rect& inside, bool sizesItself) {
    const Place place = attributes.place();
    Vec2 anchor = node.anchor();
    // Anchored at the edge it is placed by, such a control keeps that side in place when its size
    // changes. An anchor given in the layout goes first.
    if (sizesItself && !attributes.has("anchor")) {
        anchor = {place.x.edge.value_or(anchor.x), place.y.edge.value_or(anchor.y)};
        node.setAnchor(anchor);
    }
    Vec2 position{place.x.position(inside.left(), inside.size.width),
                  place.y.position(inside.bottom(), inside.size.height)};
    // Moves the node so that its own edge, not its anchor, lies at the position: with edge 1,
    // anchor 0.5 and a width of 100 at scale 1, x shrinks by 50. When the anchor equals the edge
    // nothing moves.
    if (place.x.edge) position.x += (anchor.x - *place.x.edge) * node.contentSize().width * node.scaleX();
    if (place.y.edge) position.y += (anchor.y - *place.y.edge) * node.contentSize().height * node.scaleY();
    node.setPosition(position);
}

/// The third "slot" with tag 11 is "slot.3" and has 13, unless the element counts by itself ("tab{n}").
void countOn(Node& node, pugi::xml_node element, int turn) {
    // Looks at the attribute as written, because in the finished name "{n}" has already been
    // replaced.
    const auto counts = [&](const char* name) { return std::strstr(element.attribute(name).value(), "{n}"); };
    if (!node.name().empty() && !counts("name")) node.setName(fmt::format("{}.{}", node.name(), turn));
    if (node.tag() != Node::kNoTag && !counts("tag")) node.setTag(node.tag() + turn - 1);
}

/// What a node leaves to its children; where its size is still open, its parent's counts.
Rect insideOf(const Node& node, const Edges& padding, const Surroundings& around) {
    const Size size = node.contentSize();
    const Edges& unseen = around.unseen;
    const Edges edges{padding.left + unseen.left, padding.right + unseen.right, padding.top + unseen.top,
                      padding.bottom + unseen.bottom};
    // A width of 200 with a padding of 10 and 20 and 5 unseen at the left leaves 165, starting at
    // 15.
    return {{edges.left, edges.bottom},
            {(size.width > 0 ? size.width : around.inside.size.width) - edges.left - edges.right,
             (size.height > 0 ? size.height : around.inside.size.height) - edges.top - edges.bottom}};
}

void buildChildren(const Element& element, Node& parent, const Surroundings& around, Scope scope,
                   int turn = 0) {
    for (const auto child : element.node.children()) {
        const Element inner{element.source, child};
        const std::string_view kind = child.name();
        if (child.type() != pugi::node_element) {
            inner.complain("text belongs into attributes");
        } else if (kind == "repeat") {
            // The count is read in the outer scope, so it may come from the owner, as in
            // n="{count}". Without one nothing is built.
            const int times = Attributes({inner}, {}, scope).whole("n");
            // Inside nested repeats "{n}" is the inner turn, as the number is replaced while the
            // owner stays.
            for (int i = 1; i <= times; ++i) buildChildren(inner, parent, around, {scope.owner, i}, i);
        } else if (kind != "template" && kind != "timeline") {
            NodePtr node = build(inner, around, scope);
            if (!node) continue;
            // The turn is 0 outside a repeat and isn't handed on by build(), so only the direct
            // children of a repeat are renamed; deeper ones just see "{n}".
            if (turn > 0) countOn(*node, child, turn);
            parent.addChild(std::move(node));
        }
    }
}

/// The element itself, after the <include> that asks for it.
std::vector<Element> resolve(const Element& element) {
    // The order matters: the include in front overrules the attributes of the template, while the
    // last element decides the kind. An empty result makes build() complain.
    if (std::string_view(element.node.name()) != "include") return {element};
    const std::string file = element.node.attribute("file").value();
    const Source& source = file.empty() ? *element.source : *Source::layout(file);
    const Element included = findTemplate(source, element.node.attribute("template").value());
    if (!included.node) return {};
    return {element, included};
}

/// Roots and templates are plain nodes unless they say otherwise.
std::string_view kindOf(const Element& element) {
    if (const auto is = element.node.attribute("is")) return is.value();
    const std::string_view name = element.node.name();
    return name == "layout" || name == "template" ? "node" : name;
}

/// Counts the elements within each other that are being built, also when one throws.
struct Nesting {
    Nesting() { ++depth; }
    ~Nesting() { --depth; }
    // One plain counter for all layouts, so they can't be built on several threads at once.
    static inline int depth = 0;
};

bool g_showsSamples = false;

}  // namespace

void setShowsSamples(bool shows) { g_showsSamples = shows; }
bool showsSamples() { return g_showsSamples; }

NodePtr build(const Element& element, const Surroundings& around, Scope scope) {
    const std::vector<Element> own = resolve(element);
    const Kind kind = own.empty() ? Kind() : findKind(kindOf(own.back()));
    // The outermost element finds a depth of 0, so 41 levels are built and the next is refused.
    // This stops a template that includes itself.
    const bool holdsItself = Nesting::depth > kDeepest;
    if (!kind.make || holdsItself) {
        element.complain(holdsItself ? "this holds itself" : "there is no such control or template");
        return nullptr;
    }
    const Attributes attributes(own, kind.defaults, scope);
    if (!isWanted(attributes)) return nullptr;

    const Made made = kind.make(attributes, attributes.size(around.inside.size));
    Node& node = *made.node;
    // Children from the layout or a template go into the holder, if the maker names one, but the
    // parts from the style sheet go into the node itself.
    Node& holder = made.holder ? *made.holder : node;
    dress(node, attributes);

    const Nesting nesting;
    // For parts of the style sheet or a template this control is the owner: a label with "{title}"
    // inside a template shows the title given to the include. Children written in the layout keep
    // the scope around them.
    const Scope parts{&attributes, scope.number};
    // The most general kind comes first, so the parts of the special ones are added after it.
    for (const Element& defaults : std::views::reverse(kind.defaults)) {
        buildChildren(defaults, node, {insideOf(node, {}, around)}, parts);
    }
    const Rect inside = insideOf(holder, attributes.edges("padding"), around);
    const bool arranged = dynamic_cast<Arrangement*>(&holder);
    for (const Element& each : std::views::reverse(own)) {
        const bool isTemplate = std::string_view(each.node.name()) == "template";
        buildChildren(each, holder, {inside, arranged}, isTemplate ? parts : scope);
    }

    if (made.finish) made.finish();
    // Needs the final size, hence after the children and finish. An arrangement places its
    // children by itself.
    if (!around.arranged) stand(node, attributes, around.inside, made.sizesItself);
    // Only now, because the children may have read attributes of this control through their
    // braces.
    if (element.node != element.source->root()) attributes.complainOfUnread();
    return made.node;
}

Element findTemplate(const Source& source, std::string_view name) {
    // Searches only directly below the root, and the first of equal names wins. Without a match
    // the node is empty, which callers have to check.
    for (const auto each : source.root().children("template")) {
        if (each.attribute("name").value() == name) return {&source, each};
    }
    return {&source, {}};
}

}  // namespace engine::layout
