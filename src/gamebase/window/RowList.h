#pragma once
#include "gamebase/window/Parts.h"

/// One row or cell of a list. Its buttons let the list see their touches, so that a drag on them scrolls.
class Row : public Parts {
public:
    using Parts::Parts;
    void onTap(std::string_view control, std::function<void()> handler);
};

/// A scrolling list or grid of any length over a few rows: only those that can be seen exist, and each is
/// filled anew for the entry that it comes to show.
///
///     RowList list_;
///     list_.bind(*this, "list", "row");
///     list_.set(heroes.size(), [&](Row& row, int index) { row.setText("lbName", heroes[index].name); });
class RowList {
public:
    using Fill = std::function<void(Row& row, int index)>;

    RowList() = default;
    RowList(const RowList&) = delete;
    RowList& operator=(const RowList&) = delete;
    ~RowList();

    /// The scroll view to live in, and the layout's template to make rows from.
    void bind(ScrollView& view, std::shared_ptr<const engine::Layout> layout, std::string_view rowTemplate,
              int columns = 1);
    /// Shows that many entries, counted from 0. Keeps the place scrolled to unless told otherwise.
    void set(int count, Fill fill, bool keepOffset = true);
    /// Fills what can be seen once more, after the data behind it changed.
    void refill();
    void scrollTo(int index, bool animated = false);
    int count() const { return count_; }
    /// The row that shows an entry now, or null.
    Row* rowOf(int index);
    /// Shown instead of rows when there are none.
    void setEmptyNote(Node* note) { emptyNote_ = note; }
    /// Called when the player has scrolled to the last row.
    void onEnd(std::function<void()> handler) { atEnd_ = std::move(handler); }

private:
    bool vertical() const;
    int lines() const { return (count_ + columns_ - 1) / columns_; }
    float lineLength() const;
    Vec2 placeOf(int index) const;
    void layOut(bool keepOffset);
    void showVisible();
    std::shared_ptr<Row> takeRow();

    std::weak_ptr<Node> viewNode_;
    ScrollView* view_ = nullptr;
    std::shared_ptr<const engine::Layout> layout_;
    std::string template_;
    int columns_ = 1;
    int count_ = 0;
    Size cell_;
    Fill fill_;
    std::map<int, std::shared_ptr<Row>> shown_;
    std::vector<std::shared_ptr<Row>> idle_;
    Node* emptyNote_ = nullptr;
    std::function<void()> atEnd_;
    bool endTold_ = false;
};
