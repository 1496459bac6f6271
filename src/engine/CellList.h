#pragma once
#include "engine/ScrollView.h"

namespace engine {

/// A scroll view over ready-made cells in a row, each as large as it says. Removing a cell never destroys one
/// that somebody else holds.
class CellList : public ScrollView {
public:
    explicit CellList(Size viewSize = {}, Direction direction = Direction::Vertical);
    void addCell(NodePtr cell);
    void removeAllCells();
    int cellCount() const { return static_cast<int>(cells_.size()); }
    Node* cellAt(int position) const;
    void setGap(float gap) { gap_ = gap; }
    /// Lays the cells out: the first is at the top or left. Keeps the place scrolled to where that still
    /// exists.
    void refresh(bool keepOffset = true);
    void scrollToCell(int position, bool animated = false);

private:
    bool isAcross() const { return direction() == Direction::Horizontal; }
    float lengthOf(const Node& cell) const;
    void letGo(Node& cell) const;

    std::vector<NodePtr> cells_;
    float gap_ = 0;
};

}  // namespace engine
