#pragma once
#include <array>
#include <functional>
#include <optional>

#include "engine/Node.h"

namespace engine {

enum class Direction { Vertical, Horizontal, Both };

/// A window onto a larger container, which the finger moves. Children go into `container()`, which stands on
/// its lower left corner. Offsets are the container's position: vertically, the top is view height -
/// container height and the end is 0.
class ScrollView : public Node {
public:
    explicit ScrollView(Size viewSize = {}, Direction direction = Direction::Vertical);
    /// The nearest one around a node that scrolls by touch, or null.
    static const ScrollView* around(const Node& node);
    /// The one that a finger there would scroll, or null.
    static ScrollView* at(Vec2 world);

    Node* container() const { return container_.get(); }
    /// Takes another node as the container and shows its top.
    void setContainer(NodePtr container);
    Direction direction() const { return direction_; }
    void setBounces(bool bounces) { bounces_ = bounces; }
    void setScrollable(bool scrollable);
    bool isScrollable() const { return scrollable_; }
    Vec2 contentOffset() const { return container_->position(); }
    /// Clamped between `minimumOffset` and 0; content smaller than the view stays at its top left.
    void setContentOffset(Vec2 offset, bool animated = false);
    Vec2 minimumOffset() const;
    void scrollToTop() { setContentOffset({0, minimumOffset().y}); }
    void setContentSize(Size viewSize) override;
    /// Moving by itself, fast enough for a touch to mean "stop".
    bool isGliding() const;
    /// After every change of the offset.
    void onScroll(std::function<void()> handler) { scrolled_ = std::move(handler); }
    /// Nodes, each may be null, that show while more content lies before (above, left) or behind (below,
    /// right).
    void setEdgeMarkers(const NodePtr& before, const NodePtr& behind);

protected:
    void update(double seconds) override;
    virtual void onMoved() {}

private:
    bool handleTouch(const Touch& touch);
    void drag(const Touch& touch);
    Vec2 scrolling(Vec2 way) const;
    void moveTo(Vec2 offset);
    Vec2 clamped(Vec2 offset) const;
    void showEdgeMarkers();

    NodePtr container_;
    Direction direction_;
    Vec2 held_;                 ///< the finger's last place, in this node's space
    Vec2 moved_;                ///< by the finger since the last frame
    Vec2 speed_;                ///< per second
    std::optional<Vec2> goal_;  ///< of an animated change
    bool bounces_ = true;
    bool scrollable_ = true;
    bool dragging_ = false;
    std::function<void()> scrolled_;
    std::array<std::weak_ptr<Node>, 2> edgeMarkers_;
};

}  // namespace engine
