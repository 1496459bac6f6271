#pragma once
#include "engine/Skeleton.h"

/// Brings the home screen's panels back from the edges while a full-screen window leaves. They ride on the
/// bones of the skeleton by which windows come in.
class FlyIn : public engine::Skeleton {
public:
    FlyIn();
    /// The panel's present position is where it lands.
    void carry(Node& panel, std::string bone);
    void start();
    /// From the start until the panels have rested for a second.
    bool isActive() const { return secondsLeft_ > 0; }

protected:
    void update(double seconds) override;

private:
    struct Rider {
        engine::NodePtr panel;
        engine::Vec2 place;
        std::string bone;
    };
    void placeRiders();

    std::vector<Rider> riders_;
    double secondsLeft_ = 0;
};
