/*
 * Moves panels along with the bones of a playing skeleton: at each update a panel stands at its
 * landing place plus its bone's offset. carry() has to be called while the panels rest, before
 * start(), because it records where they stand.
 */
#include "gamelogic/city/FlyIn.h"

#include "gamebase/window/WndFade.h"

namespace {
constexpr double kSpeed = 0.915;
}

FlyIn::FlyIn() : Skeleton(WndFade::kSkeleton) { setSpeed(kSpeed); }

void FlyIn::carry(Node& panel, std::string bone) {
    riders_.push_back({panel.shared_from_this(), panel.position(), std::move(bone)});
}

void FlyIn::start() {
    play(UI_SEQUENCE_SHOW, false);
    // Playing slower takes longer: 0.915 seconds of animation last 1 second at this speed. The
    // settling time comes on top, and isActive() stays true through it.
    secondsLeft_ = duration(UI_SEQUENCE_SHOW) / kSpeed + WndFade::kSettleSeconds;
    // Places the panels at once, so that they are not seen at their landing places before the
    // first update.
    placeRiders();
}

void FlyIn::update(double seconds) {
    if (!isActive()) return;
    Skeleton::update(seconds);
    secondsLeft_ -= seconds;
    placeRiders();
}

void FlyIn::placeRiders() {
    for (const Rider& rider : riders_) {
        // If the skeleton lacks the bone, the panel stays where it is.
        if (const auto moved = bone(rider.bone)) rider.panel->setPosition(rider.place + moved->world);
    }
}
