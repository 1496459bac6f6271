#include "gamebase/widget/RedDot.h"

#include "gamebase/widget/qyUIEffect.h"
#include "gamebase/window/FrameClock.h"

namespace {
constexpr std::string_view kName = "redDot";
constexpr float kInside = 8;
}  // namespace

RedDot::RedDot() : Sprite("image/common/reddot.png") {
    setName(std::string(kName));
    setVisible(false);
    qyUIEffect::createNotifyTagScaleAction(*this);
}

RedDot& RedDot::on(Node& control) {
    for (const NodePtr& child : control.children()) {
        if (auto* present = dynamic_cast<RedDot*>(child.get())) return *present;
    }
    auto* mark = addNew<RedDot>(control);
    mark->setZOrder(1);
    mark->setPosition(control.contentSize().width - kInside, control.contentSize().height - kInside);
    return *mark;
}

void RedDot::setWanted(IsWanted isWanted) {
    isWanted_ = std::move(isWanted);
    setVisible(isWanted_ && isWanted_());
    setTicking(isWanted_ != nullptr);
}

void RedDot::setWanted(bool wanted) {
    setWanted(IsWanted());
    setVisible(wanted);
}

void RedDot::update(double) {
    if (std::exchange(hasComeBack_, false) || g_FrameClock.isOneSecondPassed) setVisible(isWanted_());
}
