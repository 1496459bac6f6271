#pragma once
#include "gamecore/show/SkeletonPool.h"

/// Shows one figure or effect at a time: heroes on the screens, markers, glows. Give it a path, an avatar or
/// a hero, and play.
class qyUIAnimation : public engine::Node {
public:
    ~qyUIAnimation() override;

    /// The path goes without extension. False when it is the one shown already.
    bool refresh(std::string_view path);
    /// A look with the effects that belong to it; false for an unknown one and for the one shown already.
    bool refreshAvatarId(int avatarId);
    /// A hero in its own look, or the look of that number where there is no such hero.
    bool refreshHeroTemplateId(int templateId);
    /// Gives the figure back.
    void free();

    void setAnimation(std::string_view name, bool loop, double speed = 1);
    /// Plays it, and then the other over and over.
    void playAnimationOnce(std::string_view name, std::string_view next);
    void clearTracks();
    void setTimeScale(double speed);
    double getAnimDuration(std::string_view name) const;
    /// Moves on by that much at once.
    void setStartTime(double seconds);
    bool isComplete() const;

    int getAvatarId() const { return avatarId_; }
    const std::string& getCurSequenceName() const { return curSequenceName_; }
    engine::Skeleton* skeleton() const { return skeleton_.get(); }

protected:
    /// The effects around a look, above and below it; there may be none.
    void showIdleEffects(bool shown);

private:
    SkeletonPtr attach(const std::string& path, int zOrder);

    SkeletonPtr skeleton_;
    std::vector<SkeletonPtr> idleEffects_;
    std::string path_;
    std::string curSequenceName_;
    int avatarId_ = 0;
};
