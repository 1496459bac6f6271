/*
 * Makes a window's panel lower by cutting out horizontal strips in which nothing stands. fit()
 * lists the visible parts and, when they differ from the last time, undoes the earlier cuts,
 * measures which spans are taken and cuts what is too much between them. Every resize and move
 * goes through change(), which records it for open() to take back. begin() forgets what was seen
 * and fits anew.
 */
#include "gamebase/window/PanelHeight.h"

#include <typeinfo>

#include "engine/Arrangement.h"
#include "engine/Control.h"
#include "engine/Label.h"
#include "engine/ScrollView.h"
#include "gamebase/window/FrameClock.h"

using engine::Arrangement;
using engine::Node;
using engine::NodePtr;
using engine::ScrollView;

namespace {

constexpr int kTag = 7300, kBeforeAll = -1000;
constexpr double kUntilSeen = 0.5;
/// What is left of an empty strip.
constexpr float kRoom = 48;
/// Of what scrolls.
constexpr float kLeast = 50;

const ScrollView* scrollsDown(const Node& node) {
    const auto* view = dynamic_cast<const ScrollView*>(&node);
    return view && view->direction() == engine::Direction::Vertical ? view : nullptr;
}

float lengthOf(const ScrollView& view) {
    return view.container()->contentSize().height * view.container()->scaleY();
}

/// Fields on which other things stand.
bool isGround(const Node& node) {
    constexpr std::string_view kGrounds[] = {"skin/panel", "skin/paper", "skin/popup"};
    const auto* sprite = dynamic_cast<const engine::Sprite*>(&node);
    return sprite && std::ranges::any_of(kGrounds, [&](std::string_view ground) {
               return sprite->path().starts_with(ground);
           });
}

/// Shows nothing by itself.
bool isPlain(const Node& node) {
    // Compares the exact type, for sprites and labels are nodes too and would pass a dynamic_cast.
    const std::type_info& type = typeid(node);
    return type == typeid(Node) || type == typeid(engine::Control);
}

bool canShrink(const Node& node) {
    return !dynamic_cast<const Arrangement*>(&node) && (isGround(node) || isPlain(node) || scrollsDown(node));
}

}  // namespace

// A "sheet" keeps its top edge in place. A "panel" is taken only if it has a "btnClose"; with
// neither, fit() does nothing.
PanelHeight::PanelHeight(Node& content)
    : panel_(content.find("sheet")), tab_(content.find("tab1")), keepsTop_(panel_) {
    if (!panel_) panel_ = content.find("panel");
    if (panel_ && !keepsTop_ && !panel_->find("btnClose")) panel_ = nullptr;
    setTag(kTag);
    setZOrder(kBeforeAll);
    setTicking(true);
}

PanelHeight* PanelHeight::around(const Node& node) {
    for (const Node* window = &node; window; window = window->parent())
        if (auto* found = window->child<PanelHeight>(kTag)) return found;
    return nullptr;
}

void PanelHeight::begin() {
    open();
    parts_.clear();
    seen_.clear();
    begunAt_ = g_FrameClock.time;
    fit();
}

bool PanelHeight::hasTabs() const {
    // Climbs while nodes are visible, so it reaches the parent only if the tab and all that it
    // stands in are shown.
    const Node* node = tab_;
    while (node && node != parent() && node->isVisible()) node = node->parent();
    return tab_ && node == parent();
}

void PanelHeight::fit() {
    if (!panel_ || !isRunning() || hasTabs()) return;
    std::vector<Part> parts;
    look(*panel_, parts);
    if (parts == parts_) return;
    parts_ = std::move(parts);
    // In the first half second each change forgets the heights seen before. Later they only grow,
    // so a list that gets shorter doesn't make the window jump.
    const bool isNew = g_FrameClock.time - begunAt_ <= kUntilSeen;
    if (isNew) seen_.clear();
    for (const auto& [node, height] : parts_) seen_[node] = std::max(seen_[node], height);

    // Spans are measured in the uncut panel, so earlier cuts must be undone first.
    open();
    const float whole = panel_->contentSize().height;
    std::vector<Span> spans{{whole, whole, kRoom}};
    measure(*panel_, spans);
    std::ranges::sort(spans, std::greater(), &Span::top);
    spans.push_back({0, 0, 0});
    float lowest = whole, room = whole;
    // `lowest` is where the taken part ends so far, `room` how far down space is left under it. In
    // a panel of 600 with one thing from 300 to 400, the top leaves room down to 552, so 152 are
    // cut; below it 252 are cut, and 196 remain. Going downwards matters: a cut moves what is
    // above it, and the spans further down stay right.
    for (const Span& span : spans) {
        if (room > span.top) cut(*panel_, {span.top, lowest, 0}, room - span.top);
        lowest = std::min(lowest, span.bottom);
        room = std::min(room, span.bottom - span.roomBelow);
    }
    const float taken = whole - panel_->contentSize().height;
    // The cuts leave the lower edge in place, so the top has sunk by `taken`. A new panel is
    // raised by half of that and stays centred; later its top keeps its place as far as it can.
    belowTop_ = keepsTop_ ? 0 : isNew ? taken / 2 : std::min(belowTop_, taken);
    change(*panel_, 0, taken - belowTop_);
}

void PanelHeight::look(const Node& within, std::vector<Part>& found) const {
    for (const NodePtr& child : within.children()) {
        if (!child->isVisible()) continue;
        const auto* view = scrollsDown(*child);
        // Brought up to date first, or the heights noted below would be old.
        if (auto* row = dynamic_cast<Arrangement*>(view ? view->container() : child.get()))
            row->arrangeIfOutdated();
        const bool isText = dynamic_cast<const engine::Label*>(child.get());
        // Nodes other than lists and labels count as 0, so only their coming and going leads to a
        // new fit, not a change of size.
        found.push_back({child.get(), view ? lengthOf(*view) : isText ? child->contentSize().height : 0});
        if (!view) look(*child, found);
    }
}

void PanelHeight::measure(const Node& within, std::vector<Span>& found) const {
    constexpr float kBorder = 10;
    for (const NodePtr& child : within.children()) {
        if (!isThere(*child)) continue;
        const Span span = spanOf(*child);
        if (!canShrink(*child)) {
            if (span.top > span.bottom) found.push_back(span);
            continue;
        }
        if (isGround(*child)) {
            // The innermost 10 at the upper and lower edge count as taken, so the borders stay
            // whole while the middle can be cut.
            found.push_back({span.top - kBorder, span.top, kRoom});
            found.push_back({span.bottom, span.bottom + kBorder, kRoom});
        }
        if (const auto* view = scrollsDown(*child)) {
            const auto seen = seen_.find(view);
            const float height = std::max({lengthOf(*view), seen == seen_.end() ? 0 : seen->second, kLeast});
            // Only the filled part of a list is taken, with no room below it: content of 120 in a
            // list from 100 to 500 takes 380 to 500. The list's lower edge follows as a span
            // without height, so that room stays beneath it.
            found.push_back({std::max(span.top - height, span.bottom), span.top, 0});
            found.push_back({span.bottom, span.bottom, kRoom});
        } else {
            measure(*child, found);
        }
    }
}

/// An arrangement may be larger than what stands in it, and what pops up is still small.
PanelHeight::Span PanelHeight::spanOf(const Node& node) const {
    const auto* row = dynamic_cast<const Arrangement*>(&node);
    if (!row || !row->path().empty()) {
        const float scale = node.runningActions() > 0 ? std::max(node.scaleY(), 1.0F) : node.scaleY();
        const float height = node.contentSize().height * scale;
        const float low = node.position().y - node.anchor().y * height;
        // Goes through the world, because the node may stand several scaled parents deep.
        const auto inPanel = [&](float y) { return panel_->toLocal(node.parent()->toWorld({0, y})).y; };
        return {inPanel(low), inPanel(low + height), kRoom};
    }
    // Starts upside down, with the bottom above the top, so an arrangement without visible
    // children stays that way and measure() drops it.
    Span all{panel_->contentSize().height, 0, kRoom};
    for (const NodePtr& child : node.children()) {
        if (!isThere(*child)) continue;
        const Span span = spanOf(*child);
        all.bottom = std::min(all.bottom, span.bottom);
        all.top = std::max(all.top, span.top);
    }
    return all;
}

void PanelHeight::cut(Node& within, const Span& strip, float height) {
    constexpr float kNearly = 1;
    // Lowers the position by the anchor's share, which keeps the lower edge where it was.
    change(within, height, -within.anchor().y * height * within.scaleY());
    // A list only gets shorter; its content is not cut.
    if (scrollsDown(within)) return;
    for (const NodePtr& child : within.children()) {
        const Span span = spanOf(*child);
        const bool reachesAbove = span.top >= strip.top - kNearly;
        // A child that spans the whole strip is cut itself, in its own units: 30 at scale 0.5 are
        // 60. One that reaches above the strip, or has its middle above the strip's, moves down
        // whole; the rest stays.
        if (canShrink(*child) && reachesAbove && span.bottom <= strip.bottom + kNearly)
            cut(*child, strip, height / child->scaleY());
        else if (reachesAbove || span.top + span.bottom > strip.top + strip.bottom)
            change(*child, 0, -height);
    }
}

void PanelHeight::open() {
    // Takes back differences and not old values, so a move made by others in the meantime is kept.
    // Nodes that are gone are passed over.
    for (const Change& made : changes_) {
        const NodePtr node = made.node.lock();
        if (!node) continue;
        const engine::Size size = node->contentSize();
        if (made.taken != 0) node->setContentSize({size.width, size.height + made.taken});
        node->setPosition(node->position() - engine::Vec2{0, made.raised});
    }
    changes_.clear();
}

void PanelHeight::change(Node& node, float taken, float raised) {
    const engine::Size size = node.contentSize();
    if (taken != 0) node.setContentSize({size.width, size.height - taken});
    node.setPosition(node.position() + engine::Vec2{0, raised});
    changes_.push_back({node.weak(), taken, raised});
}
