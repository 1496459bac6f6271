#pragma once
#include <deque>
#include <map>
#include <optional>

#include "engine/Node.h"

namespace engine {

struct SkeletonData;
struct BonePose;

struct Bone {
    Vec2 world;  ///< in the skeleton node's space
    Vec2 local;
};

/// One playing of an animation.
struct Track {
    std::string animation;
    bool loop = false;
    double speed = 1;
    double time = 0;  ///< set it to start somewhere inside
    double end = 0;
    bool completed = false;
};

/// A jointed figure or effect that plays animations by name. Where no file stands behind the path it is a
/// simple puppet or ring that knows every animation asked for, with the lengths of ui/skeleton/lengths.csv.
class Skeleton : public Node {
public:
    /// `scale` sizes the figure apart from the node's own scale.
    explicit Skeleton(std::string_view basePath, float scale = 1);
    ~Skeleton() override;

    const std::string& path() const { return path_; }
    bool has(std::string_view animation) const;
    double duration(std::string_view animation) const;  ///< 0 for a missing one

    /// Plays at once, dropping what was queued; null when the name is missing.
    Track* play(std::string_view animation, bool loop);
    /// Plays after the present one; null when the name is missing.
    Track* queue(std::string_view animation, bool loop);
    void clearTracks();
    Track* current();
    void setSpeed(double speed) { speed_ = speed; }
    double speed() const { return speed_; }
    /// Blends over this time when `to` follows `from`; "" stands for any animation without a time of its own.
    void setBlend(std::string_view from, std::string_view to, double seconds);
    /// When the animation's blow falls, as its file tells; 0 without one.
    double strikeTime(std::string_view animation) const;
    /// Brightens the whole figure, 0 to 1.
    void setGlow(double strength) { glow_ = strength; }
    /// Moves on by hand; bones are right at once.
    void advance(double seconds);
    std::optional<Bone> bone(std::string_view name) const;

protected:
    void update(double seconds) override;
    void draw(Renderer& renderer) override;

private:
    struct Posed;
    struct Blend {
        std::vector<BonePose> from;
        double seconds;
        double passed;
    };
    const Posed& posed() const;
    void drawParts(Renderer& renderer) const;
    void startBlend(std::string_view to);

    std::string path_;
    float size_;
    std::shared_ptr<const SkeletonData> data_;
    std::deque<Track> tracks_;  ///< the first plays, the others wait
    std::map<std::pair<std::string, std::string>, double> blends_;
    std::optional<Blend> blend_;
    std::unique_ptr<Posed> posed_;
    double speed_ = 1;
    double glow_ = 0;
};

}  // namespace engine
