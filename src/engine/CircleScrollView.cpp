/*
 * Places cells on a ring according to one number, turn_, which counts in cells and may run past
 * either end. turnTo() sets it, places the cells again and lets tellRoll() report a new front
 * cell. A drag changes it directly; otherwise update() eases it towards goal_, which a release or
 * an animated setCenterCellIdx() sets. The front index follows the goal while there is one.
 */
#include "engine/CircleScrollView.h"

#include "engine/Preload.h"

namespace engine {
namespace {

constexpr double kPull = 10;           ///< towards the goal, per second
constexpr double kNearly = 0.002;      ///< of a cell, where a turn ends
constexpr double kFlickSeconds = 0.3;  ///< how far the speed of a release still carries
constexpr double kSpeedMemory = 0.04;  ///< seconds of a drag that decide that speed

}  // namespace

CircleScrollView::CircleScrollView(Size viewSize, Ring ring) : ring_(ring) {
    // At least one place and a radius of 1 keep the clamp in anglePerCell() valid and the divisor
    // in drag() above zero.
    ring_.places = std::max(ring_.places, 1);
    ring_.radii.x = std::max(ring_.radii.x, 1.0F);
    Node::setContentSize(viewSize);
    setTouchHandler([this](const Touch& touch) { return handleTouch(touch); });
}

void CircleScrollView::setContentSize(Size viewSize) {
    Node::setContentSize(viewSize);
    turnTo(turn_);
}

void CircleScrollView::setCells(std::vector<NodePtr> cells) {
    for (const NodePtr& cell : cells_) {
        if (cell->parent() == this) cell->detach();
    }
    std::erase(cells, nullptr);
    cells_ = std::move(cells);
    for (const NodePtr& cell : cells_) {
        cell->setAnchor({0.5F, 0.5F});
        addChild(cell);
    }
    goal_.reset();
    // Makes turnTo() report the front cell of the new set even if its index is the same as before.
    told_ = -1;
    turnTo(0);
}

int CircleScrollView::indexAt(double turn) const {
    if (cells_.empty()) return -1;
    // The remainder is the nearest way around, possibly negative: with 5 cells a turn of 7.6 gives
    // -2.4, rounds to -2 and becomes index 3.
    const int index = static_cast<int>(std::lround(std::remainder(turn, count())));
    return (index + count()) % count();
}

int CircleScrollView::getCenterCellIdx() const { return indexAt(goal_.value_or(turn_)); }

void CircleScrollView::setCenterCellIdx(int index, bool animated) {
    if (cells_.empty()) return;
    const double from = std::round(goal_.value_or(turn_));
    // From cell 0 of 6 to index 5 the remainder is -1, so the ring goes one cell back instead of
    // five forward.
    const double goal = from + std::remainder(index - from, count());
    // A goal left standing would still decide the front index that turnTo() reports.
    goal_.reset();
    if (!animated) return turnTo(goal);
    goal_ = goal;
    setTicking(true);
    tellRoll();
}

float CircleScrollView::anglePerCell() const {
    // Four cells stand 90 degrees apart; ten cells with 6 places stand 60 apart and don't all fit
    // on the ring.
    return 2 * std::numbers::pi_v<float> / static_cast<float>(std::clamp(count(), 1, ring_.places));
}

void CircleScrollView::turnTo(double turn) {
    turn_ = turn;
    for (int index = 0; index < count(); ++index) place(index);
    tellRoll();
}

void CircleScrollView::place(int index) {
    Node& cell = *cells_[index];
    const auto angle = static_cast<float>(std::remainder(index - turn_, count())) * anglePerCell();
    // Hides cells more than half a turn away. The small slack keeps one exactly at the back
    // visible despite rounding.
    cell.setVisible(std::abs(angle) <= std::numbers::pi_v<float> + 0.01F);
    // Runs from 1 in front to 0 at the back, and decides both scale and drawing order.
    const float nearness = (1 + std::cos(angle)) / 2;
    const Size view = contentSize();
    cell.setPosition(view.width / 2 + ring_.radii.x * std::sin(angle),
                     view.height / 2 - ring_.radii.y * std::cos(angle));
    cell.setScale(std::lerp(ring_.farthestScale, 1.0F, nearness));
    cell.setZOrder(static_cast<int>(nearness * 1000));
}

void CircleScrollView::tellRoll() {
    // told_ is renewed before the handler runs, so a handler that turns the ring itself compares
    // with the present cell.
    if (std::exchange(told_, getCenterCellIdx()) == getCenterCellIdx()) return;
    // The handler may drop this node or replace itself, so both are held during the call.
    const NodePtr self = shared_from_this();
    if (const auto handler = rolled_) handler();
}

void CircleScrollView::update(double seconds) {
    if (seconds <= 0) return;
    if (dragging_) {
        // Weighs by time, not by frames: a frame of 0.04 s counts for 63 percent. Frames without
        // movement pull the speed down, so a finger that rests before its release hardly flicks.
        const double fresh = 1 - std::exp(-seconds / kSpeedMemory);
        speed_ = speed_ * (1 - fresh) + std::exchange(moved_, 0) / seconds * fresh;
        return;
    }
    if (!goal_) return setTicking(false);
    showLacking();
    const double left = (*goal_ - turn_) * std::exp(-kPull * seconds);
    const double next = *goal_ - left;
    if (std::abs(left) > kNearly) return turnTo(next);
    // The goal is cleared before the last step, which lands exactly on it; the next update() then
    // stops the ticking.
    turnTo(*std::exchange(goal_, std::nullopt));
}

// --- touches ----------------------------------------------------------------------------------------------

bool CircleScrollView::handleTouch(const Touch& touch) {
    switch (touch.phase) {
        case TouchPhase::Began:
            held_ = toLocal(touch.position).x;
            dragging_ = false;
            return !cells_.empty();
        case TouchPhase::Moved:
            drag(touch);
            break;
        case TouchPhase::Ended:
        case TouchPhase::Cancelled:
            letGo(touch);
            break;
    }
    return true;
}

void CircleScrollView::drag(const Touch& touch) {
    const float finger = toLocal(touch.position).x;
    if (!dragging_) {
        if (!isDrag({touch.position.x - touch.start.x, 0})) return;
        dragging_ = true;
        // The way needed to count as a drag is left out, so the ring doesn't jump when it begins.
        held_ = finger;
        speed_ = moved_ = 0;
        goal_.reset();
        setTicking(true);
        return;
    }
    // Moving left turns forward. With a radius of 250 and six cells, about 262 points make one
    // cell.
    const double way = (std::exchange(held_, finger) - finger) / (ring_.radii.x * anglePerCell());
    moved_ += way;
    showLacking();
    turnTo(turn_ + way);
}

void CircleScrollView::letGo(const Touch& touch) {
    if (std::exchange(dragging_, false)) {
        // At 2 cells per second the ring carries 0.6 further, so from 1.0 it settles on 2. Ticking
        // is still on from the drag.
        goal_ = std::round(turn_ + speed_ * kFlickSeconds);
        return tellRoll();
    }
    const bool isOnCell = std::ranges::any_of(cells_, [&](const NodePtr& cell) {
        return cell->isVisible() && cell->containsWorld(touch.position);
    });
    const NodePtr self = shared_from_this();
    if (const auto handler = tapped_; handler && isOnCell && touch.phase == TouchPhase::Ended) handler();
}

}  // namespace engine
