/*
 * Computes sizes and positions for children in rows, columns and grids. The free `arrange` walks a
 * tree from the inside out, because a container's size follows from those of its children. For
 * each arrangement, `lines` splits the arranged children into lines, and the member `arrange` sets
 * the content size, places them from the top line down and notes what it placed.
 * `arrangeIfOutdated` compares that note with the present children and does the work again when
 * they differ.
 */
#include "engine/Arrangement.h"

#include "engine/CellList.h"

namespace engine {

namespace {

// A mirrored node has a negative scale but still takes up room, hence the absolute values.
Size drawnSize(const Node& node) {
    const Size size = node.contentSize();
    return {size.width * std::abs(node.scaleX()), size.height * std::abs(node.scaleY())};
}

// A position refers to the anchor, not the corner: with the corner at 10, a width of 40 and an
// anchor of 0.5, x becomes 30.
void placeCorner(Node& node, Vec2 corner) {
    const Size size = drawnSize(node);
    node.setPosition(corner.x + node.anchor().x * size.width, corner.y + node.anchor().y * size.height);
}

/// How much of the spare room lies on the left, or below.
float part(HAlign align) { return static_cast<float>(align) / 2; }
// Counts from the other end, as y grows upwards: values 0, 1 and 2 give 1, 0.5 and 0. Both
// functions depend on the order of the enum values.
float part(VAlign align) { return 1 - static_cast<float>(align) / 2; }

// Shared by `lines` and `present`, so hiding or showing a child also makes the arrangement
// outdated.
bool isArranged(const Node& child) { return child.isVisible() && child.zOrder() >= 0; }

}  // namespace

struct Arrangement::Line {
    struct Cell {
        Node* node;
        Size size;
    };
    std::vector<Cell> cells;
    Size size;

    void add(Node* node, Size cell, float gap) {
        // A gap comes before each cell but the first: three cells of 50 with a gap of 10 make 170.
        size.width += cell.width + (cells.empty() ? 0 : gap);
        size.height = std::max(size.height, cell.height);
        cells.push_back({node, cell});
    }
};

Arrangement::Arrangement(Way way) : way_(way), vertical_(way == Way::Row ? VAlign::Center : VAlign::Top) {
    setAnchor({0, 0});
}

std::vector<Arrangement::Line> Arrangement::lines() const {
    std::vector<Node*> shown;
    Size largest;
    for (const NodePtr& child : children()) {
        if (!isArranged(*child)) continue;
        shown.push_back(child.get());
        largest = {std::max(largest.width, drawnSize(*child).width),
                   std::max(largest.height, drawnSize(*child).height)};
    }

    // With no children shown this is 0 for a row, but then the loop that divides by it doesn't
    // run.
    std::size_t perLine = way_ == Way::Row ? shown.size() : 1;
    if (way_ == Way::Grid) {
        // One gap is added because n cells have just n - 1 gaps. A room of 320 with cells of 100
        // and gaps of 10 gives 330 / 110 = 3; without it the third cell would be lost.
        const float room = fixed_.width - padding_.left - padding_.right + gap_.x;
        const int fitting =
            columns_ > 0 ? columns_ : static_cast<int>(room / std::max(1.0f, largest.width + gap_.x));
        // At least one, also where no width is fixed or a cell is wider than the room.
        perLine = static_cast<std::size_t>(std::max(1, fitting));
    }

    std::vector<Line> lines;
    for (std::size_t i = 0; i < shown.size(); ++i) {
        if (i % perLine == 0) lines.emplace_back();
        lines.back().add(shown[i], way_ == Way::Grid ? largest : drawnSize(*shown[i]), gap_.x);
    }
    if (way_ == Way::Grid && horizontal_ == HAlign::Right)  // begins there
        for (Line& line : lines) std::ranges::reverse(line.cells);
    return lines;
}

void Arrangement::arrange() {
    const auto all = lines();
    Size block;
    for (const Line& line : all) {
        block.width = std::max(block.width, line.size.width);
        block.height += line.size.height + (&line == &all.front() ? 0 : gap_.y);
    }
    const Size size{fixed_.width > 0 ? fixed_.width : block.width + padding_.left + padding_.right,
                    fixed_.height > 0 ? fixed_.height : block.height + padding_.top + padding_.bottom};
    setContentSize(size);

    const Size room{size.width - padding_.left - padding_.right,
                    size.height - padding_.top - padding_.bottom};
    // The upper edge of the block. With a height of 300, a block of 200 and no padding, a part of
    // 1 gives 300, 0.5 gives 250 and 0 gives 200.
    float top = padding_.bottom + (room.height - block.height) * part(vertical_) + block.height;
    for (const Line& line : all) {
        // The last line of a grid begins below the others, also where the grid as a whole is centred.
        const bool isBelow = way_ == Way::Grid && horizontal_ != HAlign::Right;
        const float width = isBelow ? block.width : line.size.width;
        float left = padding_.left + (room.width - width) * part(horizontal_);
        for (const auto& [node, cell] : line.cells) {
            const Size own = drawnSize(*node);
            // In a grid a smaller child stands in the middle of its cell: 60 in a cell of 100
            // moves in by 20.
            const float aside = way_ == Way::Grid ? (cell.width - own.width) / 2 : 0;
            placeCorner(*node, {left + aside,
                                top - line.size.height + (line.size.height - own.height) * part(vertical_)});
            left += cell.width + gap_.x;
        }
        top -= line.size.height + gap_.y;
    }
    // Taken last, so that the next check compares with what was just placed.
    arranged_ = present();
}

// Holds nodes, their order and content sizes. Scale and position aren't part of it, so changing
// those alone doesn't lead to a new layout.
std::vector<Arrangement::Arranged> Arrangement::present() const {
    std::vector<Arranged> shown;
    for (const NodePtr& child : children()) {
        if (isArranged(*child)) shown.push_back({child.get(), child->contentSize()});
    }
    return shown;
}

bool Arrangement::isOutdated() const {
    // The order matters: the stored nodes are looked into just when they equal the present
    // children, so a removed one is never dereferenced. A change inside a nested arrangement
    // counts, as it may alter its size.
    return arranged_ != present() || std::ranges::any_of(arranged_, [](const Arranged& child) {
               const auto* inner = dynamic_cast<const Arrangement*>(child.node);
               return inner && inner->isOutdated();
           });
}

/// What scrolls keeps its place.
void Arrangement::arrangeIfOutdated() {
    if (!isOutdated()) return;
    // Starts at a scroll view around it, since the free `arrange` restores the offset of views it
    // visits. The qualifier is needed because the member hides that function.
    engine::arrange(dynamic_cast<ScrollView*>(parent()) ? *parent() : *this);
}

void arrange(Node& tree) {
    auto* scroll = dynamic_cast<ScrollView*>(&tree);
    // Measured before the content changes size: offset -80 with minimum -200 is 120 from the top.
    // If the minimum becomes -300, the offset is set to -180.
    const float fromTop = scroll ? scroll->contentOffset().y - scroll->minimumOffset().y : 0;
    for (const NodePtr& child : tree.children()) arrange(*child);
    if (auto* arrangement = dynamic_cast<Arrangement*>(&tree)) arrangement->arrange();
    // A cell list refreshes itself instead, and its offset is not set here.
    if (auto* list = dynamic_cast<CellList*>(&tree)) return list->refresh();
    if (scroll) scroll->setContentOffset({scroll->contentOffset().x, scroll->minimumOffset().y + fromTop});
}

void showAlone(Node& view) {
    if (!view.parent()) return view.setVisible(true);
    for (const NodePtr& sibling : view.parent()->children()) {
        // Decoration behind the views keeps its visibility.
        if (sibling->zOrder() >= 0) sibling->setVisible(sibling.get() == &view);
    }
}

}  // namespace engine
