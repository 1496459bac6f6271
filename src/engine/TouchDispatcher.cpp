/*
 * Finds the handlers under a finger and carries the touch to those who claim it. When a touch
 * begins, Search collects candidates from the top picture down, offer asks them in turn, and the
 * claimers are kept as weak pointers for later moves and the end. Handlers may close nodes or take
 * the touch away while they run, so the loops go over lists that such calls don't change. A lock
 * holds back new touches and moves and turns an end into a cancel; passTime has to be called
 * regularly for locks to run out.
 */
#include "engine/TouchDispatcher.h"

#include "engine/Node.h"
#include "engine/Stage.h"
#include "engine/sinceTouch.h"
#include "platform/Log.h"

namespace engine {

/// There is one screen, and one first finger on it.
static double sinceTouch = 0;

// Grows in passTime and returns to 0 whenever a touch begins, even a locked one.
double secondsSinceTouch() { return sinceTouch; }

/// Whoever may be asked about a touch, in the order of asking.
struct TouchDispatcher::Search {
    Vec2 point;
    std::vector<NodePtr> found;
    bool blocked = false;  ///< a barrier lies above what comes now

    /// From the uppermost picture down, the reverse of drawing.
    void visit(const NodePtr& node, const Transform& parentToWorld) {
        if (!node->isVisible()) return;
        if (node->isTouchable()) searchInside(node, parentToWorld * node->transformToParent());
        // Set only after the node's own subtree was searched, so a barrier blocks what lies below
        // it but not its own children. It counts even if the node itself isn't touchable.
        blocked |= node->isTouchBarrier();
    }

    void searchInside(const NodePtr& node, const Transform& toWorld) {
        // Such a transform has no inverse, so the point can't be brought into the node.
        if (toWorld.a * toWorld.d == toWorld.b * toWorld.c) return;  // flattened to nothing
        const bool inside = Rect{{}, node->contentSize()}.contains(toWorld.inverse().apply(point));
        const auto& children = node->children();
        auto child = children.rbegin();
        // Both calls share the iterator: the first takes the children in front of the node, the
        // second goes on with those behind it. This relies on children being sorted by z order.
        const auto visitWhile = [&](auto condition) {
            for (; child != children.rend() && condition(**child); ++child) {
                if (inside || !node->clipsChildren()) visit(*child, toWorld);
            }
        };
        visitWhile([](const Node& one) { return one.zOrder() >= 0; });
        if (node->touching_ && (inside || node->touching_->options.everywhere)) consider(node);
        visitWhile([](const Node&) { return true; });
    }

    void consider(const NodePtr& node) {
        // A negative priority gets past barriers.
        if (!blocked || priority(node) < 0) found.push_back(node);
    }

    // Priorities above 0 count as 0 and so keep the drawing order.
    static int priority(const NodePtr& node) { return std::min(node->touching_->options.priority, 0); }
};

void TouchDispatcher::send(Node* scene, TouchPhase phase, Vec2 position) {
    touch_.previous = touch_.position;
    touch_.position = position;
    switch (phase) {
        case TouchPhase::Began:
            // Cancels a touch still going on before the start is overwritten, so its claimers are
            // still told where their own touch began.
            finish(TouchPhase::Cancelled);
            touch_.start = touch_.previous = position;
            sinceTouch = 0;
            if (scene && !isLocked()) offer(*scene);
            break;
        case TouchPhase::Moved:
            move();
            break;
        case TouchPhase::Ended:
        case TouchPhase::Cancelled:
            // A lock that came during the touch must not let it end as a tap.
            finish(isLocked() ? TouchPhase::Cancelled : phase);
            break;
    }
}

void TouchDispatcher::offer(Node& scene) {
    Search search{touch_.position, {}, false};
    search.visit(scene.shared_from_this(), {});
    // Has to be stable, so that equal priorities stay in drawing order: 0, -1, 0 becomes -1, 0, 0
    // with the two zeros unswapped.
    std::ranges::stable_sort(search.found, {}, &Search::priority);

    NodePtr swallower;
    for (const NodePtr& node : search.found) {
        const auto touching = node->touching_;
        if (!touching || !node->isRunning()) continue;  // closed by one that was asked before
        // Once a button has swallowed the touch, only nodes that hold it and follow inner touches
        // are still asked, such as the list around it.
        if (swallower && !(touching->options.followsInner && node->holds(*swallower))) continue;
        if (!tell(node, TouchPhase::Began)) continue;
        claimers_.push_back(node);
        if (touching->options.swallow && !swallower) swallower = node;
    }
}

NodePtr TouchDispatcher::uppermostAt(Node& scene, Vec2 position) {
    Search search{position, {}, false};
    search.visit(scene.shared_from_this(), {});
    // Asks no handler; it only picks the first candidate that swallows and has no negative
    // priority.
    const auto found = std::ranges::find_if(search.found, [](const NodePtr& node) {
        return node->touching_->options.swallow && Search::priority(node) == 0;
    });
    return found == search.found.end() ? nullptr : *found;
}

void TouchDispatcher::sendSecond(std::optional<Vec2> position) {
    touch_.second = position;
    // When the second finger lifts, claimers aren't told at once; they see it missing in the next
    // phase they get.
    if (position) move();
}

void TouchDispatcher::move() {
    if (isLocked()) return;
    for (const auto& claimer : Claimers(claimers_)) {
        if (stillClaims(claimer)) tell(claimer, TouchPhase::Moved);
    }
}

void TouchDispatcher::finish(TouchPhase phase) {
    // The list is emptied before anybody is told, so a handler that sends a new touch can't end
    // this one twice.
    for (const auto& claimer : std::exchange(claimers_, {})) tell(claimer, phase);
}

/// A list that began to scroll may have taken the touch from this one.
bool TouchDispatcher::stillClaims(const std::weak_ptr<Node>& claimer) const {
    // Weak pointers have no equality; neither ordering before the other means the same owner, even
    // after the node is gone.
    return std::ranges::any_of(claimers_, [&claimer](const std::weak_ptr<Node>& one) {
        return !one.owner_before(claimer) && !claimer.owner_before(one);
    });
}

bool TouchDispatcher::tell(const std::weak_ptr<Node>& claimer, TouchPhase phase) const {
    const NodePtr node = claimer.lock();
    if (!node) return false;
    const auto touching = node->touching_;  // the handler may replace itself
    if (!touching) return false;
    // A node that stopped running gets no moves, and its end becomes a cancel.
    if (!node->isRunning()) {
        if (phase == TouchPhase::Moved) return false;
        phase = TouchPhase::Cancelled;
    }
    Touch touch = touch_;
    touch.phase = phase;
    return touching->handler(touch);
}

void TouchDispatcher::takeOver(const Node& list) {
    const auto losing = [&list](const std::weak_ptr<Node>& claimer) {
        const NodePtr node = claimer.lock();
        return node && node.get() != &list && node->touching_ && node->touching_->options.followsInner;
    };
    Claimers losers;
    std::ranges::copy_if(claimers_, std::back_inserter(losers), losing);
    // Removed before they are told, so that a move loop still running skips them.
    std::erase_if(claimers_, losing);
    for (const auto& loser : losers) tell(loser, TouchPhase::Cancelled);
}

bool TouchDispatcher::tapMeanwhile(Vec2 position, const std::function<void()>& tap) {
    Node* scene = Stage::instance().scene();
    const NodePtr met = scene ? uppermostAt(*scene, position) : nullptr;
    const auto isMet = [&met](const std::weak_ptr<Node>& claimer) {
        const NodePtr node = claimer.lock();
        return node && node->holds(*met);
    };
    // The null test must come first, since isMet dereferences the node.
    if (!met || std::ranges::any_of(claimers_, isMet)) return false;
    // Sets the first finger's touch aside, or the tap's beginning would cancel it. The tap must
    // send its end too: claimers it leaves behind are overwritten without a cancel.
    const Touch touch = std::exchange(touch_, {});
    Claimers claimers = std::exchange(claimers_, {});
    tap();
    touch_ = touch;
    claimers_ = std::move(claimers);
    return true;
}

int TouchDispatcher::lock(std::string_view owner, double longestSeconds) {
    // Ids start at 1, so unlocking 0 ends nothing.
    locks_.push_back({++lastLock_, std::string(owner), longestSeconds});
    return lastLock_;
}

void TouchDispatcher::unlock(int id) {
    std::erase_if(locks_, [id](const Lock& lock) { return lock.id == id; });
}

void TouchDispatcher::passTime(double realSeconds) {
    sinceTouch += realSeconds;
    std::erase_if(locks_, [realSeconds](Lock& lock) {
        lock.secondsLeft -= realSeconds;
        if (lock.secondsLeft > 0) return false;
        platform::logWarning("The touch lock of \"{}\" lasted too long and ends", lock.owner);
        return true;
    });
}

}  // namespace engine
