#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Texture.h"

namespace engine {

/// How a bone stands away from its place at rest.
struct BonePose {
    Vec2 move;
    float turn = 0;  ///< degrees, clockwise
    Vec2 scale{1, 1};
    float shown = 1;
};
using Pose = std::vector<BonePose>;  ///< one for each bone
Pose mix(const Pose& from, const Pose& to, float share);

/// The values of one property over an animation: each key holds until the next, running smoothly into it.
struct KeyTrack {
    struct Key {
        float share = 0;  ///< of the animation's length
        Vec2 value;
    };
    std::vector<Key> keys;
    Vec2 at(float share) const;
};

struct BoneMotion {
    std::size_t bone = 0;
    KeyTrack move, turn, scale, fade;
};

struct Motion {
    double seconds = 1;
    float strike = 0;  ///< the share at which its blow falls, 0 without one
    std::vector<BoneMotion> bones;
};

/// A figure as its file in ui/skeleton describes it; docs/skeletons.md tells how.
struct SkeletonData {
    struct Bone {
        std::string name;
        std::size_t parent = 0;  ///< its own place when it has none
        Vec2 at;                 ///< from the parent
        float turn = 0;
        bool isFree = false;  ///< turns by itself, not with its parent
    };
    struct Part {
        std::size_t bone = 0;
        TexturePtr picture;
        Vec2 joint;            ///< the point of the picture that lies on the bone, from its upper left corner
        bool isLight = false;  ///< brightens what lies behind it
    };
    std::vector<Bone> bones;
    std::vector<Part> parts;  ///< the hindmost first
    std::map<std::string, Motion, std::less<>> motions;
    /// Stand-ins know every animation: a name they lack plays the one that it begins with, or else the first.
    bool isStandIn = false;

    /// Null for a missing one.
    const Motion* motion(std::string_view animation) const;
    Pose pose(const Motion& motion, double time) const;
};

/// "animation/birds/crane/crane" is drawn by ui/skeleton/crane.json; where that is missing, by the stand-in
/// that ui/skeleton/standins.csv names for the path. Kept while somebody holds it.
std::shared_ptr<const SkeletonData> loadSkeleton(const std::string& basePath);
/// Forgets those that nobody holds.
void dropUnusedSkeletons();
/// A file's content, for `name`; no bones and a log line when it is malformed.
SkeletonData readSkeleton(std::string_view json, std::string_view name);

}  // namespace engine
