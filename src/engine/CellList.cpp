/*
 * Stacks cells along the scroll direction inside the scroll view's container. Adding a cell only
 * records it; refresh() measures the cells, sizes the container, places them and makes them its
 * children.
 */
#include "engine/CellList.h"

namespace engine {

CellList::CellList(Size viewSize, Direction direction) : ScrollView(viewSize, direction) {}

void CellList::addCell(NodePtr cell) {
    if (cell) cells_.push_back(std::move(cell));
}

void CellList::removeAllCells() {
    // cells_ is already empty while the cells are detached, and the temporary keeps them alive
    // until the loop ends.
    for (const NodePtr& cell : std::exchange(cells_, {})) letGo(*cell);
}

/// Unless somebody has put the cell elsewhere meanwhile.
void CellList::letGo(Node& cell) const {
    if (cell.parent() == container()) cell.detach();
}

Node* CellList::cellAt(int position) const {
    return position >= 0 && position < cellCount() ? cells_[position].get() : nullptr;
}

float CellList::lengthOf(const Node& cell) const {
    return isAcross() ? cell.contentSize().width : cell.contentSize().height;
}

void CellList::refresh(bool keepOffset) {
    const Vec2 offset = contentOffset();
    // The minimum offset may change with the length, so the place is kept as a distance from it.
    const float fromTop = offset.y - minimumOffset().y;

    // Gaps lie only between cells: three of 50 with a gap of 10 make 170.
    float length = gap_ * static_cast<float>(std::max(0, cellCount() - 1));
    for (const NodePtr& cell : cells_) length += lengthOf(*cell);
    const Size view = contentSize();
    container()->setContentSize(isAcross() ? Size{length, view.height} : Size{view.width, length});

    float begin = 0;
    for (const NodePtr& cell : std::vector(cells_)) {
        const Size size = cell->contentSize();
        // Heights count upwards, so the first of those cells gets its corner at 120 and the second
        // at 60.
        const Vec2 corner = isAcross() ? Vec2{begin, 0} : Vec2{0, length - begin - size.height};
        cell->setPosition(corner + Vec2{size.width * cell->anchor().x, size.height * cell->anchor().y});
        if (cell->parent() != container()) container()->addChild(cell);
        begin += lengthOf(*cell) + gap_;
    }
    if (keepOffset) {
        setContentOffset({offset.x, minimumOffset().y + fromTop});
    } else {
        scrollToTop();
    }
}

void CellList::scrollToCell(int position, bool animated) {
    const Node* cell = cellAt(position);
    if (!cell) return;
    const Rect box = cell->boundingBox();
    // Brings the cell's top to the top of the view: a view 100 high and a cell top at 110 give
    // -10.
    setContentOffset(isAcross() ? Vec2{-box.left(), 0} : Vec2{0, contentSize().height - box.top()}, animated);
}

}  // namespace engine
