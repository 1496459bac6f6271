/*
 * Keeps the nodes to step in a flat list in which each knows its own index, so joining and leaving
 * need no search. Leaving only empties the slot, as `step` may be walking the list just then;
 * `endFrame` closes the gaps and renumbers the rest.
 */
#include "engine/Scheduler.h"

#include "engine/Node.h"

namespace engine {

void Scheduler::add(Node& node) {
    if (node.stepSlot_ >= 0) return;
    node.stepSlot_ = static_cast<int>(nodes_.size());
    nodes_.push_back(&node);
}

void Scheduler::remove(Node& node) {
    if (node.stepSlot_ < 0) return;
    nodes_[node.stepSlot_] = nullptr;
    node.stepSlot_ = -1;
    hasGaps_ = true;
}

void Scheduler::beginFrame() {
    ++frame_;
    inFrame_ = true;
}

void Scheduler::step(double seconds) {
    // Counted beforehand, so nodes that join during the steps wait for the next call.
    const std::size_t count = nodes_.size();
    for (std::size_t i = 0; i < count; ++i) {
        if (!nodes_[i]) continue;
        // Keeps the node alive through its own step, even if that step drops its last other owner.
        const NodePtr held = nodes_[i]->shared_from_this();
        held->step(seconds);
    }
}

void Scheduler::endFrame() {
    // The list is taken out first, as `startNewJobs` could add to it while it is being walked.
    for (const auto& weak : std::exchange(starting_, {})) {
        if (const NodePtr node = weak.lock()) node->startNewJobs();
    }
    inFrame_ = false;
    if (!hasGaps_) return;
    std::erase(nodes_, nullptr);
    for (std::size_t i = 0; i < nodes_.size(); ++i) nodes_[i]->stepSlot_ = static_cast<int>(i);
    hasGaps_ = false;
}

void Scheduler::startAtFrameEnd(Node& node) { starting_.push_back(node.weak_from_this()); }

}  // namespace engine
