/*
 * Moves a container node within a clipped view: by finger, by the glide after a release, or
 * towards a goal set in code. `drag` follows the finger and gathers the way in `moved_`; `update`
 * turns that into `speed_` while the drag lasts, and afterwards lets the speed run down while it
 * pulls the content to `goal_` or back inside. Changes of place go through `moveTo`, which also
 * sets the edge markers and calls the handler. Offsets run from `minimumOffset`, where the
 * content's top or right end is in view, up to 0 at its bottom or left end.
 */
#include "engine/ScrollView.h"

#include "engine/Preload.h"
#include "engine/Stage.h"
#include "engine/TouchDispatcher.h"
#include "platform/Log.h"

namespace engine {
namespace {

constexpr double kFriction = 3;        ///< of a glide, per second
constexpr double kPullBack = 12;       ///< towards a goal or back inside, per second
constexpr float kOverpull = 0.5F;      ///< how much of a drag still moves the content beyond its end
constexpr float kRestSpeed = 15;       ///< slower glides end
constexpr float kStopSpeed = 150;      ///< faster ones are stopped by a touch instead of tapped through
constexpr double kSpeedMemory = 0.04;  ///< seconds of a drag that decide the speed of its release

// Covers the same share of the way in equal times, whatever the frame rate: in 1/60 s, 100 shrinks
// towards 0 to about 82. The last half unit is jumped, as the curve alone would never arrive.
float pulled(float from, float to, double seconds) {
    return std::abs(to - from) < 0.5F ? to
                                      : to + (from - to) * static_cast<float>(std::exp(-kPullBack * seconds));
}

ScrollView* upFrom(Node* node) {
    for (; node; node = node->parent()) {
        auto* view = dynamic_cast<ScrollView*>(node);
        if (view && view->isScrollable()) return view;
    }
    return nullptr;
}

}  // namespace

ScrollView::ScrollView(Size viewSize, Direction direction) : direction_(direction) {
    setClipsChildren(true);
    setTouchHandler([this](const Touch& touch) { return handleTouch(touch); }, {.followsInner = true});
    // Must come before `setContentSize`, which works out offsets from the container.
    setContainer(make<Node>());
    setContentSize(viewSize);
}

const ScrollView* ScrollView::around(const Node& node) { return upFrom(node.parent()); }

ScrollView* ScrollView::at(Vec2 world) {
    Node* scene = Stage::instance().scene();
    return scene ? upFrom(TouchDispatcher::uppermostAt(*scene, world).get()) : nullptr;
}

void ScrollView::setContainer(NodePtr container) {
    // A container that holds this view would make the tree a loop. The old one stays in place
    // then.
    if (!container || container->holds(*this)) return platform::logError("\"{}\" can't scroll that", name());
    if (container_ && container_ != container) container_->detach();
    container_ = std::move(container);
    // Makes the container's position the content offset itself, without a share of its size.
    container_->setAnchor({0, 0});
    addChild(container_);
    scrollToTop();
}

void ScrollView::setContentSize(Size viewSize) {
    // Taken before the size changes, so the same distance from the top can be restored. With
    // content 500 high in a view of 200, an offset of -250 is 50 below the top; at a height of 300
    // it becomes -200 + 50 = -150.
    const float fromTop = contentOffset().y - minimumOffset().y;
    Node::setContentSize(viewSize);
    setContentOffset({contentOffset().x, minimumOffset().y + fromTop});
}

// Switching off ends a drag or glide, but a scroll towards `goal_` goes on.
void ScrollView::setScrollable(bool scrollable) {
    scrollable_ = scrollable;
    if (scrollable) return;
    dragging_ = false;
    speed_ = {};
}

// Negative by as much as the content exceeds the view, positive where it is smaller: 200 seen of
// 500 gives -300, of 150 gives 50.
Vec2 ScrollView::minimumOffset() const {
    const Size view = contentSize();
    const Size content = container_->contentSize();
    return {view.width - content.width * container_->scaleX(),
            view.height - content.height * container_->scaleY()};
}

Vec2 ScrollView::clamped(Vec2 offset) const {
    const Vec2 least = minimumOffset();
    // Content that is too small sticks to the left and to the top, which is why a positive
    // `least.y` is returned as it is.
    return {std::clamp(offset.x, std::min(least.x, 0.0F), 0.0F),
            least.y > 0 ? least.y : std::clamp(offset.y, least.y, 0.0F)};
}

void ScrollView::setContentOffset(Vec2 offset, bool animated) {
    speed_ = {};
    goal_.reset();
    if (!animated) return moveTo(clamped(offset));
    goal_ = clamped(offset);
    setTicking(true);
}

void ScrollView::moveTo(Vec2 offset) {
    const bool changed = offset != contentOffset();
    container_->setPosition(offset);
    // Done even without a move, since the sizes may have changed.
    showEdgeMarkers();
    if (changed) onMoved();
    // Called through a copy, so the handler may replace `scrolled_` while it runs, and `self`
    // keeps the view alive meanwhile. The constructor gets here too, but with no handler set, so
    // `shared_from_this` isn't called before the view has an owner.
    if (const auto handler = changed ? scrolled_ : nullptr) {
        const NodePtr self = shared_from_this();
        handler();
    }
}

void ScrollView::setEdgeMarkers(const NodePtr& before, const NodePtr& behind) {
    edgeMarkers_ = {before, behind};
    showEdgeMarkers();
}

void ScrollView::showEdgeMarkers() {
    constexpr float kNearly = 1;
    const Vec2 offset = contentOffset();
    const Vec2 least = minimumOffset();
    const bool across = direction_ == Direction::Horizontal;
    // The first marker stands for what is hidden above or to the left, the second for below or to
    // the right.
    const bool more[] = {across ? offset.x < -kNearly : offset.y > least.y + kNearly,
                         across ? offset.x > least.x + kNearly : offset.y < -kNearly};
    for (std::size_t i = 0; i < edgeMarkers_.size(); ++i) {
        if (const NodePtr marker = edgeMarkers_[i].lock()) marker->setVisible(more[i]);
    }
}

// --- touches and gliding ----------------------------------------------------------------------------------

bool ScrollView::isGliding() const { return !dragging_ && std::hypot(speed_.x, speed_.y) > kStopSpeed; }

/// What a way of the finger does to the content: nothing in directions where all of it shows.
Vec2 ScrollView::scrolling(Vec2 way) const {
    const Vec2 least = minimumOffset();
    const bool sideways = direction_ != Direction::Vertical && least.x < 0;
    const bool upright = direction_ != Direction::Horizontal && least.y < 0;
    return {sideways ? way.x : 0, upright ? way.y : 0};
}

bool ScrollView::handleTouch(const Touch& touch) {
    if (!scrollable_) return false;
    switch (touch.phase) {
        case TouchPhase::Began:
            // A unit step in both directions tests whether there is anything to scroll; if not,
            // the touch is turned down.
            if (scrolling({1, 1}) == Vec2{}) return false;
            held_ = toLocal(touch.position);
            speed_ = {};
            goal_.reset();
            break;
        case TouchPhase::Moved:
            drag(touch);
            break;
        case TouchPhase::Ended:
        case TouchPhase::Cancelled:
            // `speed_` and the ticking stay as they are, so the next `update` carries on as a
            // glide.
            dragging_ = false;
            break;
    }
    return true;
}

void ScrollView::drag(const Touch& touch) {
    const Vec2 finger = toLocal(touch.position);
    if (touch.second) held_ = finger;  // two fingers zoom
    Vec2 way = scrolling(finger - held_);
    if (!dragging_) {
        // Only the part of the way that can scroll counts, so a sideways swipe over a vertical
        // view doesn't start a drag.
        if (!isDrag(scrolling(touch.position - touch.start))) return;
        dragging_ = true;
        moved_ = {};
        // Starts afresh from here, or the content would jump by the distance it took to recognise
        // the drag.
        held_ = finger;
        setTicking(true);
        Stage::instance().takeTouch(*this);
        return;
    }
    held_ = finger;
    const Vec2 offset = contentOffset();
    const Vec2 inside = clamped(offset);
    // Judged for each axis by where the content is now: once it is past its end, 10 units of
    // finger move it 5.
    if (offset.x != inside.x) way.x *= kOverpull;
    if (offset.y != inside.y) way.y *= kOverpull;
    const Vec2 next = offset + way;
    moved_ = moved_ + way;
    showLacking();
    moveTo(bounces_ ? next : clamped(next));
}

void ScrollView::update(double seconds) {
    if (seconds <= 0) return;
    if (dragging_) {
        // Weight of this frame against the earlier ones: at 1/60 s it is 1 - exp(-0.42), about a
        // third. Emptying `moved_` makes the speed die down while the finger rests, so a release
        // after a pause doesn't glide.
        const auto fresh = static_cast<float>(1 - std::exp(-seconds / kSpeedMemory));
        speed_ = speed_ * (1 - fresh) + std::exchange(moved_, {}) * (fresh / static_cast<float>(seconds));
        return;
    }
    if (speed_ != Vec2{}) showLacking();
    Vec2 place = contentOffset() + speed_ * static_cast<float>(seconds);
    // Without a goal, home is the nearest place inside, so `place` differs from it only beyond an
    // end.
    const Vec2 home = goal_.value_or(clamped(place));
    speed_ = speed_ * static_cast<float>(std::exp(-kFriction * seconds));
    if (std::hypot(speed_.x, speed_.y) < kRestSpeed) speed_ = {};
    if (!bounces_ && !goal_) place = home;
    if (place.x != home.x)
        speed_.x = pulled(speed_.x, 0, seconds), place.x = pulled(place.x, home.x, seconds);
    if (place.y != home.y)
        speed_.y = pulled(speed_.y, 0, seconds), place.y = pulled(place.y, home.y, seconds);
    if (place == home && speed_ == Vec2{}) {
        goal_.reset();
        setTicking(false);
    }
    // Comes last, so that a handler which sets a new goal doesn't have it cleared by the check
    // above.
    if (place != contentOffset()) moveTo(place);
}

}  // namespace engine
