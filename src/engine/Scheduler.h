#pragma once
#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

class Node;

/// Steps those nodes of the running scene that have actions, timers or an `update`, in the order in which
/// they got them; all others cost nothing.
class Scheduler {
public:
    void add(Node& node);
    void remove(Node& node);

    void beginFrame();
    void step(double seconds);
    void endFrame();
    bool isInFrame() const { return inFrame_; }

    /// The first frame in which something that starts now moves on.
    std::uint64_t firstFrameFromNow() const { return inFrame_ ? frame_ + 1 : frame_; }
    std::uint64_t frame() const { return frame_; }
    /// New actions of this node take their first values at the end of the frame, before it is drawn.
    void startAtFrameEnd(Node& node);

private:
    std::vector<Node*> nodes_;  ///< null where one left
    std::vector<std::weak_ptr<Node>> starting_;
    std::uint64_t frame_ = 0;
    bool inFrame_ = false;
    bool hasGaps_ = false;
};

}  // namespace engine
