#include "gamebase/window/RowList.h"

void Row::onTap(std::string_view control, std::function<void()> handler) {
    auto& found = part<Control>(control);
    found.setSwallowsTouches(false);
    found.onTap(std::move(handler));
}

RowList::~RowList() {
    if (viewNode_.lock()) view_->onScroll({});
}

void RowList::bind(ScrollView& view, std::shared_ptr<const engine::Layout> layout,
                   std::string_view rowTemplate, int columns) {
    view_ = &view;
    viewNode_ = view.weak();
    layout_ = std::move(layout);
    template_ = rowTemplate;
    columns_ = std::max(columns, 1);
    idle_.push_back(takeRow());
    cell_ = idle_.back()->root().contentSize();
    view.onScroll([this] { showVisible(); });
}

bool RowList::vertical() const { return view_->direction() != Direction::Horizontal; }

float RowList::lineLength() const { return std::max(vertical() ? cell_.height : cell_.width, 1.0F); }

void RowList::set(int count, Fill fill, bool keepOffset) {
    count_ = std::max(count, 0);
    fill_ = std::move(fill);
    if (!viewNode_.lock()) return;
    for (auto& [index, row] : shown_) {
        row->root().detach();
        idle_.push_back(std::move(row));
    }
    shown_.clear();
    if (emptyNote_) emptyNote_->setVisible(count_ == 0);
    layOut(keepOffset);
    showVisible();
}

void RowList::refill() {
    const auto rows = shown_;
    for (const auto& [index, row] : rows) fill_(*row, index);
}

void RowList::layOut(bool keepOffset) {
    const Vec2 before = view_->contentOffset();
    const float fromTop = before.y - view_->minimumOffset().y;
    const Size view = view_->contentSize();
    const float length = static_cast<float>(lines()) * lineLength();
    view_->container()->setContentSize(vertical() ? Size{view.width, std::max(length, view.height)}
                                                  : Size{std::max(length, view.width), view.height});
    if (!keepOffset)
        view_->scrollToTop();
    else
        view_->setContentOffset(vertical() ? Vec2{0, view_->minimumOffset().y + fromTop} : before);
}

Vec2 RowList::placeOf(int index) const {
    const auto line = static_cast<float>(index / columns_);
    const auto column = static_cast<float>(index % columns_);
    if (!vertical()) return {line * cell_.width, view_->contentSize().height - (column + 1) * cell_.height};
    return {column * cell_.width, view_->container()->contentSize().height - (line + 1) * cell_.height};
}

void RowList::showVisible() {
    const NodePtr hold = viewNode_.lock();
    if (!hold || count_ == 0) return;
    const Vec2 offset = view_->contentOffset();
    const Size view = view_->contentSize();
    const float start =
        vertical() ? view_->container()->contentSize().height + offset.y - view.height : -offset.x;
    const float seen = vertical() ? view.height : view.width;
    const int firstLine = std::max(static_cast<int>(std::floor(start / lineLength())), 0);
    const int lastLine = std::min(static_cast<int>(std::floor((start + seen) / lineLength())), lines() - 1);
    const int first = firstLine * columns_;
    const int last = std::min((lastLine + 1) * columns_, count_) - 1;

    for (auto it = shown_.begin(); it != shown_.end();) {
        if (it->first >= first && it->first <= last) {
            ++it;
            continue;
        }
        it->second->root().detach();
        idle_.push_back(std::move(it->second));
        it = shown_.erase(it);
    }
    for (int index = first; index <= last; ++index) {
        if (shown_.contains(index)) continue;
        const auto row = takeRow();
        shown_[index] = row;
        row->root().setAnchor({0, 0});
        row->root().setPosition(placeOf(index));
        view_->container()->addChild(row->root().shared_from_this());
        fill_(*row, index);
    }
    const bool atEnd = last == count_ - 1;
    if (atEnd && !std::exchange(endTold_, true) && atEnd_) atEnd_();
    if (!atEnd) endTold_ = false;
}

std::shared_ptr<Row> RowList::takeRow() {
    if (idle_.empty()) {
        return std::make_shared<Row>(layout_->buildTemplate(template_, view_->contentSize()), template_);
    }
    auto row = std::move(idle_.back());
    idle_.pop_back();
    return row;
}

void RowList::scrollTo(int index, bool animated) {
    if (!viewNode_.lock() || index < 0 || index >= count_) return;
    const auto line = static_cast<float>(index / columns_);
    view_->setContentOffset(
        vertical() ? Vec2{0, view_->minimumOffset().y + line * lineLength()} : Vec2{-line * lineLength(), 0},
        animated);
    showVisible();
}

Row* RowList::rowOf(int index) {
    const auto found = shown_.find(index);
    return found == shown_.end() ? nullptr : found->second.get();
}
