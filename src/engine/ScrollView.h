#pragma once
#include "engine/Node.h"

namespace engine {

enum class Direction { Vertical, Horizontal, Both };

/// A window onto a larger container, which the finger moves. Children go into `container()`.
/// Offsets are the container's position: vertically, the top is view height - container height and the end is
/// 0.
class ScrollView : public Node {
public:
    explicit ScrollView(Size viewSize = {}, Direction direction = Direction::Vertical);
    Node* container() const { return container_.get(); }
    void setContainer(NodePtr container);
    Direction direction() const { return direction_; }
    void setDirection(Direction direction) { direction_ = direction; }
    void setBounces(bool bounces) { bounces_ = bounces; }
    void setScrollable(bool scrollable) { scrollable_ = scrollable; }
    bool isScrollable() const { return scrollable_; }
    Vec2 contentOffset() const;
    void setContentOffset(Vec2 offset, bool animated = false);  ///< clamped to the two bounds below
    Vec2 minimumOffset() const;
    Vec2 maximumOffset() const;
    void scrollToTop();
    void setContentSize(Size viewSize) override;
    bool isDragging() const { return dragging_; }
    void onScroll(std::function<void()> handler) { scrolled_ = std::move(handler); }

protected:
    void update(double seconds) override;

private:
    bool handleTouch(const Touch& touch);
    NodePtr container_;
    Direction direction_;
    Vec2 speed_;
    bool bounces_ = true;
    bool scrollable_ = true;
    bool dragging_ = false;
    std::function<void()> scrolled_;
};

/// A scroll view over ready-made cells in a row, each as large as it says. Removing a cell never destroys one
/// that somebody else holds.
class CellList : public ScrollView {
public:
    explicit CellList(Size viewSize = {}, Direction direction = Direction::Vertical);
    void addCell(NodePtr cell);
    void removeCellAt(int position);  ///< counted from 0
    void removeAllCells();
    int cellCount() const { return static_cast<int>(cells_.size()); }
    Node* cellAt(int position) const;
    void setGap(float gap) { gap_ = gap; }
    /// Lays the cells out: the first is at the top or left. Keeps the place scrolled to where that still
    /// exists.
    void refresh(bool keepOffset = true);
    void scrollToCell(int position, bool animated = false);

private:
    std::vector<NodePtr> cells_;
    float gap_ = 0;
};

}  // namespace engine
