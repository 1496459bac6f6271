#pragma once
#include "engine/layout/Source.h"
#include "gamebase/window/Parts.h"

/// One row or cell of a list.
class Row : public Parts {
public:
    using Parts::Parts;
    /// Of the entry that it shows, from 0.
    int index() const { return index_; }
    using Parts::onTap;
    /// Of a row that is a button as a whole.
    void onTap(std::function<void()> handler);

private:
    friend class RowList;
    int index_ = 0;
    bool isFilled_ = false;
};

/// A scrolling list or grid of any length over a few rows: only those that can be seen exist, and each is
/// filled anew whenever an entry comes into view, which is also the moment to start its effects. The layout
/// says what a row looks like:
///
///     <list name="list" row="hero"/>   <template name="hero" size="100%,100">...</template>
///
///     list().fill(heroes, [](Row& row, const Hero& hero) { row.setText("lbName", hero.name); });
///
/// Filled as it comes up with its window or its tab, it begins at its start, and stays where it is for as
/// long as players have it before them. A window that gives way to another comes back as it was.
class RowList : public ScrollView {
public:
    using Fill = std::function<void(Row& row, int index)>;

    RowList() = default;
    RowList(Size size, Direction direction, engine::layout::Element row, int columns, Vec2 gap);
    /// Lines that aren't full stand in the middle, too, not at the left.
    void setCentred(bool centred) { isCentred_ = centred; }

    /// Shows a copy of the entries.
    template <class Entries, class FillEntry>
    void fill(const Entries& entries, FillEntry fillEntry) {
        std::vector copy(std::begin(entries), std::end(entries));
        const int count = static_cast<int>(copy.size());
        set(count, [copy = std::move(copy), fillEntry](Row& row, int index) {
            fillEntry(row, copy[static_cast<std::size_t>(index)]);
        });
    }
    /// The same for entries that are only counted, from 0.
    void set(int count, Fill fill);
    /// Fills what can be seen once more, after the data behind it changed.
    void refill();

    /// Once filled, begins just far enough from its start to show an entry and the line after it. One behind
    /// the last, where all are done, is the end.
    void startAt(int index);
    /// Puts an entry at the top, or the left, as far as the list goes, whoever has it before them: 0 for
    /// another tab or subject.
    void scrollTo(int index, bool animated = false);
    int count() const { return count_; }
    /// The row that shows an entry now, or null.
    Row* rowOf(int index);
    /// Stands in the list while it is empty, once it was filled.
    void setEmptyText(std::string_view text);
    /// Called when the player pulls the list beyond its end, once until it is filled again: load more there.
    void onEnd(std::function<void()> handler) { atEnd_ = std::move(handler); }

protected:
    void onExit() override { secondsSeen_ = 0; }
    void update(double seconds) override;
    void onMoved() override;

private:
    bool vertical() const { return direction() != Direction::Horizontal; }
    int lines() const { return (count_ + columns_ - 1) / columns_; }
    float lineLength() const;
    float seenLength() const { return vertical() ? contentSize().height : contentSize().width; }
    /// How far the list is scrolled from its start, and the offset for that.
    float way() const;
    Vec2 offsetAt(float way) const;
    Vec2 placeOf(int index) const;
    void layOut();
    /// Tells the window around it, which ends where its content ends.
    void fitWindow(float length);
    void showVisible();
    void showEntry(int index);
    void letGoOf(std::map<int, std::shared_ptr<Row>>::iterator row);
    std::shared_ptr<Row> takeRow(int index);

    std::shared_ptr<const engine::layout::Source> source_;
    engine::layout::Element template_;
    int columns_ = 1;
    bool isCentred_ = false;
    Vec2 gap_;
    int count_ = 0;
    Size cell_;
    Fill fill_;
    std::map<int, std::shared_ptr<Row>> shown_;
    std::vector<std::shared_ptr<Row>> idle_;
    Label* emptyText_ = nullptr;
    std::function<void()> atEnd_;
    bool endTold_ = false;
    /// Since it came up.
    double secondsSeen_ = 0;
};
