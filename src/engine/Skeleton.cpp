#include "engine/Skeleton.h"

#include "engine/Renderer.h"

namespace engine {

struct SkeletonData {};

Skeleton::Skeleton(std::string_view basePath, float scale) : path_(basePath) {
    setScale(scale);
    setTicking(true);
}

bool Skeleton::has(std::string_view /*animation*/) const { return true; }
double Skeleton::duration(std::string_view /*animation*/) const { return 1; }

Track* Skeleton::play(std::string_view animation, bool loop) {
    tracks_.clear();
    return queue(animation, loop);
}

Track* Skeleton::queue(std::string_view animation, bool loop) {
    return &tracks_.emplace_back(Track{std::string(animation), loop, 1, 0, duration(animation), false});
}

void Skeleton::clearTracks() { tracks_.clear(); }
Track* Skeleton::current() { return tracks_.empty() ? nullptr : &tracks_.front(); }

void Skeleton::setBlend(std::string_view from, std::string_view to, double seconds) {
    blends_[{std::string(from), std::string(to)}] = seconds;
}

void Skeleton::advance(double seconds) {
    if (auto* track = current()) {
        track->time += seconds * speed_ * track->speed;
        track->completed = track->time >= track->end;
    }
}

std::optional<Bone> Skeleton::bone(std::string_view /*name*/) const { return Bone{}; }
void Skeleton::update(double seconds) { advance(seconds); }
void Skeleton::draw(Renderer&) {}

}  // namespace engine
