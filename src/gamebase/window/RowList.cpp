/*
 * Shows a long list through a few reusable rows. Setting entries stores their count and the fill
 * callback, sizes the scrolled container for all lines and then binds rows to the indexes in view.
 * Scrolling comes back through onMoved, which binds anew: rows that leave the view go to the idle
 * store, and new indexes take from there before any row is built. The time for which the list has
 * been seen decides whether a refill keeps the scroll position.
 */
#include "gamebase/window/RowList.h"

#include "engine/ScrollBar.h"
#include "engine/layout/Builder.h"
#include "engine/layout/Controls.h"
#include "gamebase/window/PanelHeight.h"
#include "gamebase/window/qyBaseWnd.h"

using engine::ScrollBar;

namespace {

/// In pictures of layouts it shows as many rows as `sample` says.
const engine::layout::AddControl kRegistered(
    "list", [](const engine::layout::Attributes& attributes, Size size) -> engine::layout::Made {
        const auto row = engine::layout::findTemplate(*attributes.element().source, attributes.text("row"));
        if (!row.node)
            attributes.complain(fmt::format("there is no template \"{}\"", attributes.text("row")));
        auto list = make<RowList>(size, direction(attributes), row, attributes.whole("columns", 1),
                                  attributes.pair("gap", {}));
        list->setCentred(attributes.text("align") == "center");
        list->setEmptyText(attributes.caption("empty"));
        if (const float samples = attributes.number("sample"); engine::layout::showsSamples())
            list->set(static_cast<int>(samples), [](Row&, int) {});
        return {list};
    });

bool isTouched(const Node& node) {
    const auto* control = dynamic_cast<const Control*>(&node);
    return (control && control->isPressed()) ||
           std::ranges::any_of(node.children(), [](const NodePtr& child) { return isTouched(*child); });
}

/// By its pictures and words, though not by its clocks.
std::string lookOf(const Node& node) {
    if (!node.isVisible()) return "";
    const auto* sprite = dynamic_cast<const Sprite*>(&node);
    std::string look = sprite ? sprite->path() : node.words();
    // The colon follows '9' in ASCII, so the range takes digits and colons: "Ends 01:30" and "Ends
    // 01:29" both become "Ends ", and a running clock doesn't count as a change.
    if (look.find(':') != look.npos)
        std::erase_if(look, [](char sign) { return '0' <= sign && sign <= ':'; });
    for (const NodePtr& child : node.children()) look += '|' + lookOf(*child);
    return look;
}

/// With its tab, or not yet shown at all; not where the whole window has given way to another.
bool isPutAway(const Node& list) {
    // Climbs to the nearest hidden node. Reaching the root without one means that the list isn't
    // put away, and a hidden window doesn't count either.
    const Node* node = &list;
    while (node && node->isVisible()) node = node->parent();
    return node && !dynamic_cast<const qyBaseWnd*>(node);
}

}  // namespace

void Row::onTap(std::function<void()> handler) { whole<Control>().onTap(std::move(handler)); }

// One row is built at once to measure the cell, then waits in the idle store for the first entry.
// Without a template the cell stays empty and set() holds the count at 0. At least one column is
// kept, since indexes are divided by it.
RowList::RowList(Size size, Direction direction, engine::layout::Element row, int columns, Vec2 gap)
    : ScrollView(size, direction),
      source_(row.source->shared_from_this()),
      template_(row),
      columns_(std::max(columns, 1)),
      gap_(gap) {
    addNew<ScrollBar>(*this);
    setTicking(true);
    if (!row.node) return;
    idle_.push_back(takeRow(0));
    cell_ = idle_.back()->root().contentSize();
}

void RowList::setEmptyText(std::string_view text) {
    if (!emptyText_) {
        emptyText_ = addNew<Label>(*this, "", textStyle("small"));
        emptyText_->setName("empty");
        emptyText_->setPosition(contentSize().width / 2, contentSize().height / 2);
    }
    emptyText_->setText(text);
    // Before the first set() there is no fill callback, so a list that is still waiting for its
    // data doesn't claim to be empty.
    emptyText_->setVisible(fill_ && count_ == 0);
    layOut();
}

float RowList::lineLength() const {
    // The lower limit of 1 keeps the division in showVisible valid for cells without size.
    return std::max(vertical() ? cell_.height + gap_.y : cell_.width + gap_.x, 1.0F);
}

// A vertical offset rises from its minimum at the start of the list: with a minimum of -600, an
// offset of -450 is a way of 150. A horizontal one falls from 0.
float RowList::way() const { return vertical() ? contentOffset().y - minimumOffset().y : -contentOffset().x; }

Vec2 RowList::offsetAt(float way) const {
    return vertical() ? Vec2{0, minimumOffset().y + way} : Vec2{-way, 0};
}

/// Rows stay in their places, so that a finger that is down on one meanwhile still taps it.
void RowList::set(int count, Fill fill) {
    // Keeps the list alive to the end of the method, even if a fill callback drops its last other
    // owner.
    const NodePtr hold = shared_from_this();
    for (const auto& [index, row] : shown_) row->isFilled_ = false;
    count_ = template_.node ? std::max(count, 0) : 0;
    fill_ = std::move(fill);
    endTold_ = false;
    if (emptyText_) emptyText_->setVisible(count_ == 0);
    layOut();
    showVisible();
}

void RowList::refill() {
    const NodePtr hold = shared_from_this();
    for (const auto& [index, row] : shown_) row->isFilled_ = false;
    showVisible();
}

void RowList::fitWindow(float length) {
    const Size view = contentSize();
    container()->setContentSize(vertical() ? Size{view.width, length}
                                           : Size{std::max(length, view.width), view.height});
    if (PanelHeight* panel = PanelHeight::around(*this)) panel->fit();
}

void RowList::layOut() {
    constexpr float kWords = 100;
    // Read before the container is resized, because a vertical offset counts from a minimum that
    // may change with it. A list not yet seen goes to its start.
    const float before = secondsSeen_ > 0 ? way() : 0;
    const bool saysSo = emptyText_ && !emptyText_->text().empty();
    // The gap after the last line is taken off: 5 rows of 100 with gaps of 10 need 5 * 110 - 10 =
    // 540.
    fitWindow(count_ > 0 ? static_cast<float>(lines()) * lineLength() - (vertical() ? gap_.y : gap_.x)
              : saysSo   ? kWords
                         : 0);
    setContentOffset(offsetAt(before));
}

/// Lines of several cells stand in the middle.
Vec2 RowList::placeOf(int index) const {
    const auto line = static_cast<float>(index / columns_);
    const auto column = static_cast<float>(index % columns_);
    const auto columns = static_cast<float>(columns_);
    const Size view = contentSize();
    if (!vertical()) {
        const float height = columns * (cell_.height + gap_.y) - gap_.y;
        return {line * lineLength(),
                (view.height + height) / 2 - cell_.height - column * (cell_.height + gap_.y)};
    }
    const int inLine = isCentred_ ? std::min(columns_, count_ - index / columns_ * columns_) : columns_;
    const float width = static_cast<float>(inLine) * (cell_.width + gap_.x) - gap_.x;
    const float left = columns_ > 1 ? (view.width - width) / 2 : 0;
    return {left + column * (cell_.width + gap_.x),
            container()->contentSize().height - line * lineLength() - cell_.height};
}

void RowList::onMoved() {
    if (emptyText_) emptyText_->setPosition(contentSize().width / 2, contentSize().height / 2);
    showVisible();
    // Where the minimum is above 0, the list already rests above 0, and that must not count as a
    // pull.
    const bool beyondEnd = vertical() ? contentOffset().y > std::max(minimumOffset().y, 0.0F)
                                      : contentOffset().x < minimumOffset().x;
    // The flag is set only on a real pull, as the first test cuts the second short; set() clears
    // it.
    if (!beyondEnd || std::exchange(endTold_, true)) return;
    // Runs a copy, so that the handler may replace itself through onEnd().
    if (const auto handler = atEnd_) handler();
}

void RowList::showVisible() {
    const auto lineAt = [this](float way) { return static_cast<int>(std::floor(way / lineLength())); };
    const int first = std::max(lineAt(way()), 0) * columns_;
    const int last = std::min((lineAt(way() + seenLength()) + 1) * columns_, count_) - 1;

    for (auto row = shown_.begin(); row != shown_.end();) {
        // Steps on first, since letGoOf erases the entry and makes its iterator invalid.
        const auto present = row++;
        if (present->first < first || present->first > last) letGoOf(present);
    }
    for (int index = first; index <= last; ++index) showEntry(index);
}

void RowList::showEntry(int index) {
    if (!shown_.contains(index)) {
        const auto taken = shown_[index] = takeRow(index);
        taken->index_ = index;
        taken->isFilled_ = false;
        container()->addChild(taken->root().shared_from_this());
    }
    const auto row = shown_[index];
    // Marked before the callback runs, so a fill that leads back here for the same index doesn't
    // repeat itself. Rows that merely stay in view while scrolling aren't filled again either.
    if (std::exchange(row->isFilled_, true)) return;
    row->root().setAnchor({0, 0});
    row->root().setPosition(placeOf(index));
    const std::string touched = isTouched(row->root()) ? lookOf(row->root()) : "";
    fill_(*row, index);
    if (touched.empty() || touched == lookOf(row->root())) return;
    // Another entry has come under the finger, which meant the one before: its touch ends with this row.
    row->root().detach();
    // The touched row joins the idle store only after the nested call, which would otherwise take
    // it straight back for this index.
    shown_.erase(index);
    showEntry(index);
    idle_.push_back(row);
}

void RowList::letGoOf(std::map<int, std::shared_ptr<Row>>::iterator row) {
    row->second->root().detach();
    idle_.push_back(std::move(row->second));
    shown_.erase(row);
}

// A reused row still carries its former index and content, so showEntry resets its index and fill
// mark.
std::shared_ptr<Row> RowList::takeRow(int index) {
    if (!idle_.empty()) {
        auto row = std::move(idle_.back());
        idle_.pop_back();
        return row;
    }
    const Size room{contentSize().width - (vertical() ? ScrollBar::kWidth : 0), contentSize().height};
    const engine::layout::Scope turn{nullptr, engine::layout::showsSamples() ? index + 1 : 1};
    NodePtr root = build(template_, {{{}, room}, true}, turn);
    return std::make_shared<Row>(root ? root : make<Node>(), source_->name());
}

void RowList::scrollTo(int index, bool animated) {
    if (index < 0 || index >= count_) return;
    setContentOffset(offsetAt(static_cast<float>(index / columns_) * lineLength()), animated);
}

// Index 9 in one column, with lines of 110 and a view of 400, needs 11 * 110 - 400 = 810. Index 1
// gives -70, so the list stays at its start.
void RowList::startAt(int index) {
    // Later, another row would come under the finger.
    constexpr double kGlance = 0.5;
    if (index < 0 || count_ == 0 || secondsSeen_ > kGlance) return;
    const int line = std::min(index, count_ - 1) / columns_;
    const float needed = static_cast<float>(line + 2) * lineLength() - seenLength();
    setContentOffset(offsetAt(std::max(needed, 0.0F)));
}

void RowList::update(double seconds) {
    ScrollView::update(seconds);
    setTicking(true);  // at rest, too
    // In a window that is itself hidden neither branch applies: the time stands still, and a
    // refill keeps the position.
    if (count_ == 0 || isPutAway(*this))
        secondsSeen_ = 0;
    else if (isVisibleInTree())
        secondsSeen_ += seconds;
}

// The row may show another entry after scrolling, so callers shouldn't keep the pointer.
Row* RowList::rowOf(int index) {
    const auto found = shown_.find(index);
    return found == shown_.end() ? nullptr : found->second.get();
}
