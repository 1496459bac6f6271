/*
 * Moves the watched nodes by the path of one bone in a skeleton that is never drawn here. A call
 * to shake restarts the animation and the clock, and update then places each node at its resting
 * place plus the scaled offset.
 */
#include "gamecore/show/qyCameraShake.h"

#include "base/util/qyGameCore.h"
#include "gamecore/login/ownKeys.h"

using namespace engine;

constexpr double kShakeSeconds = 2.0 / 3;
constexpr double kPace = 1.2;

qyCameraShake::qyCameraShake()
    : sectionKey_(ofRole("shake")), enable_(qyGameCore::Instance().getConfigValue(sectionKey_) != "1") {}

void qyCameraShake::setEnable(bool on) {
    enable_ = on;
    // Stored the other way round: "1" means off, so a missing value leaves shaking on.
    qyGameCore::Instance().setConfigValue(sectionKey_, on ? 0 : 1);
}

void qyCameraShake::setWatchNode(std::vector<Watched> list) { watched_ = std::move(list); }

void qyCameraShake::shake(int attackerAvatar) {
    const bool isHeavy = attackerAvatar == 901 || attackerAvatar == 902 || attackerAvatar == 903;
    anim_->play("animation", false);
    accumTime_ = 0;
    scale_ = isHeavy ? 3.5F : 1.15F;
}

void qyCameraShake::update(double seconds) {
    if (accumTime_ > kShakeSeconds) return;
    accumTime_ += seconds;
    anim_->advance(seconds * kPace);
    const auto bone = anim_->bone("bone");
    // The step that passes the end still gets here, with no offset, and so puts everything back to
    // rest. Later ones return early.
    const bool isOver = accumTime_ > kShakeSeconds || !bone || !enable_;
    const Vec2 offset = isOver ? Vec2{} : bone->world * scale_;
    for (const Watched& each : watched_) each.node->setPosition(each.initPos + offset);
}
