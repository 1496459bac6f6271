#pragma once
#include "engine/Spotlight.h"
#include "gamebase/window/qyBaseWnd.h"

/// The tutorial's pointer: while it is up, nothing but its finger can be tapped. A touch beside it shows with
/// a closing ring of light where to look.
class qyGuideWnd : public qyBaseWnd {
public:
    qyGuideWnd() : qyBaseWnd("guide/guide") {}

    /// Points at the node and follows it. Without one the finger is out of sight, and all touches end here.
    void setFingerPosition(const NodePtr& node);
    bool pointsAt(const Node& node) const { return watchNode_.lock().get() == &node; }
    /// Shows once how a hero is dragged from its card into a slot, and goes.
    void setHeroMove(int heroId, const Node& card, const Node& slot);
    void setTouchFunction(std::function<void()> touchFunction) { touchFunction_ = std::move(touchFunction); }

private:
    void build() override;
    void onFrame(double seconds) override;
    void onHidden() override;
    void setTouchPosition();

    std::weak_ptr<Node> watchNode_;
    std::function<void()> touchFunction_;
    double lightSeconds_ = 0;
};
