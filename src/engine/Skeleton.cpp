/*
 * Plays named animations on a jointed figure and draws its parts. Tracks form a queue whose first
 * one plays: advance moves its time, and posed turns that time into bone transforms only when
 * drawing, a bone query or a new blend asks. The result is kept in posed_ and serves again while
 * motion and time stay the same. A change of track may start a blend, which mixes a copy of the
 * old pose into the new one.
 */
#include "engine/Skeleton.h"

#include <cmath>
#include <numbers>

#include "engine/Renderer.h"
#include "engine/draw/SkeletonData.h"

namespace engine {

namespace {

// The angle is negated, so positive degrees turn against the mathematical sense: 90 gives sine -1
// and cosine 0, and with scale 1 the matrix starts 0, -1, 1, 0.
Transform transformOf(Vec2 at, float degrees, Vec2 scale) {
    const float angle = -degrees * std::numbers::pi_v<float> / 180;
    const float sine = std::sin(angle), cosine = std::cos(angle);
    return {cosine * scale.x, sine * scale.x, -sine * scale.y, cosine * scale.y, at.x, at.y};
}

}  // namespace

/// What is played at present, worked out when somebody looks.
struct Skeleton::Posed {
    const Motion* motion = nullptr;
    double time = -1;
    Pose pose;
    std::vector<Transform> bones;  ///< to the skeleton's space
    std::vector<float> shown;

    void placeBones(const SkeletonData& data, float size);
};

Skeleton::Skeleton(std::string_view basePath, float scale)
    : path_(basePath.ends_with(".json") ? basePath.substr(0, basePath.size() - 5) : basePath),
      size_(scale),
      data_(loadSkeleton(path_)),
      posed_(std::make_unique<Posed>()) {
    setTicking(true);
}

Skeleton::~Skeleton() = default;

bool Skeleton::has(std::string_view animation) const { return data_->motion(animation) != nullptr; }

double Skeleton::duration(std::string_view animation) const {
    const Motion* motion = data_->motion(animation);
    return motion ? motion->seconds : 0;
}

// The blend starts before the tracks are cleared, since it reads the old animation's name and pose
// from them.
Track* Skeleton::play(std::string_view animation, bool loop) {
    if (!has(animation)) return nullptr;
    startBlend(animation);
    tracks_.clear();
    return queue(animation, loop);
}

// The pointer stays good while others are queued, as a deque grows at its end without moving
// elements, but it dies with its track when that is popped or cleared.
Track* Skeleton::queue(std::string_view animation, bool loop) {
    if (!has(animation)) return nullptr;
    return &tracks_.emplace_back(Track{std::string(animation), loop, 1, 0, duration(animation), false});
}

void Skeleton::clearTracks() { tracks_.clear(); }
Track* Skeleton::current() { return tracks_.empty() ? nullptr : &tracks_.front(); }

void Skeleton::setBlend(std::string_view from, std::string_view to, double seconds) {
    blends_[{std::string(from), std::string(to)}] = seconds;
}

double Skeleton::strikeTime(std::string_view animation) const {
    const Motion* motion = data_->motion(animation);
    return motion ? motion->strike * motion->seconds : 0;
}

void Skeleton::startBlend(std::string_view to) {
    blend_.reset();
    if (tracks_.empty()) return;
    auto found = blends_.find({tracks_.front().animation, std::string(to)});
    if (found == blends_.end()) found = blends_.find({});
    // The pose is copied, as posed_ will be overwritten. A time of 0 set for the exact pair wins
    // over the general one and means no blend.
    if (found != blends_.end() && found->second > 0) blend_ = Blend{posed().pose, found->second, 0};
}

void Skeleton::advance(double seconds) {
    seconds *= speed_;
    if (blend_ && (blend_->passed += seconds) >= blend_->seconds) blend_.reset();
    while (!tracks_.empty()) {
        Track& track = tracks_.front();
        track.time += seconds * track.speed;
        track.completed = track.completed || track.time >= track.end;
        if (track.time < track.end || track.end <= 0) return;
        // The last track repeats or holds its end, while a looping one gives way at its end once
        // another is queued.
        if (tracks_.size() == 1) {
            track.time = track.loop ? std::fmod(track.time, track.end) : track.end;
            return;
        }
        // What ran over goes to the next track, with this track's speed taken out: at speed 2, 0.4
        // past the end leaves 0.2 seconds.
        seconds = track.speed > 0 ? (track.time - track.end) / track.speed : 0;
        startBlend(tracks_[1].animation);
        tracks_.pop_front();
    }
}

const Skeleton::Posed& Skeleton::posed() const {
    const Motion* motion = tracks_.empty() ? nullptr : data_->motion(tracks_.front().animation);
    const double time = tracks_.empty() ? 0 : tracks_.front().time;
    // During a blend the pose also depends on the time passed in it, so the kept one won't do.
    if (posed_->time == time && posed_->motion == motion && !blend_) return *posed_;
    posed_->motion = motion;
    posed_->time = time;
    if (motion) posed_->pose = data_->pose(*motion, time);  // else the last pose stays
    posed_->pose.resize(data_->bones.size());
    if (blend_)
        posed_->pose = mix(blend_->from, posed_->pose, static_cast<float>(blend_->passed / blend_->seconds));

    posed_->placeBones(*data_, size_);
    return *posed_;
}

// Walks the bones in order, so a parent must stand before its children; a root names itself as
// parent. Visibility multiplies down the chain: 0.5 under 0.5 shows 0.25.
void Skeleton::Posed::placeBones(const SkeletonData& data, float size) {
    bones.clear();
    shown.clear();
    for (std::size_t i = 0; i < data.bones.size(); ++i) {
        const auto& bone = data.bones[i];
        const BonePose& bend = pose[i];
        const bool isRoot = bone.parent == i;
        const Transform parent = isRoot ? Transform{size, 0, 0, size, 0, 0} : bones[bone.parent];
        Transform place = parent * transformOf(bone.at + bend.move, bone.turn + bend.turn, bend.scale);
        // A free bone keeps the place its parent gives it but takes turn and scale from the first
        // bone, which therefore can't be free itself.
        if (bone.isFree) {
            const Vec2 at{place.tx, place.ty};
            place = bones.front() * transformOf({}, bone.turn + bend.turn, bend.scale);
            place.tx = at.x, place.ty = at.y;
        }
        bones.push_back(place);
        shown.push_back(bend.shown * (isRoot ? 1 : shown[bone.parent]));
    }
}

std::optional<Bone> Skeleton::bone(std::string_view name) const {
    for (std::size_t i = 0; i < data_->bones.size(); ++i) {
        if (data_->bones[i].name != name) continue;
        const auto& now = posed();
        return Bone{{now.bones[i].tx, now.bones[i].ty}, data_->bones[i].at + now.pose[i].move};
    }
    return std::nullopt;
}

void Skeleton::update(double seconds) { advance(seconds); }

void Skeleton::draw(Renderer& renderer) {
    drawParts(renderer);
    if (glow_ <= 0) return;
    renderer.pushTint({static_cast<int>(std::lround(glow_ * 255)), kWhite, false, true});
    drawParts(renderer);
    renderer.popTint();
}

void Skeleton::drawParts(Renderer& renderer) const {
    const auto& now = posed();
    for (const auto& part : data_->parts) {
        const float shown = now.shown[part.bone];
        if (shown <= 0) continue;
        const Size size = part.picture->size();
        renderer.pushTransform(now.bones[part.bone]);
        const bool isTinted = shown < 1 || part.isLight;
        if (isTinted)
            renderer.pushTint({static_cast<int>(std::lround(shown * 255)), kWhite, false, part.isLight});
        // The joint is measured from the picture's top left and lands on the bone: with a height
        // of 100 and a joint at 10, 30 the lower left corner is at -10, -70.
        renderer.drawPicture(*part.picture, {}, {{-part.joint.x, part.joint.y - size.height}, size});
        if (isTinted) renderer.popTint();
        renderer.popTransform();
    }
}

}  // namespace engine
