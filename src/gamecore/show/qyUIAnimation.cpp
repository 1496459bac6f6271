/*
 * Shows one pooled skeleton at a time, with looping effects around it if its avatar has them. A
 * hero id leads to an avatar id, the avatar to a skeleton path, and refresh() swaps skeletons only
 * when that path differs from the current one. The playback methods do nothing while no skeleton
 * is held.
 */
#include "gamecore/show/qyUIAnimation.h"

#include "platform/Log.h"
#include "tables/hero/qyAvatarTable.h"
#include "tables/hero/qyHeroTable.h"

qyUIAnimation::~qyUIAnimation() { free(); }

SkeletonPtr qyUIAnimation::attach(const std::string& path, int zOrder) {
    if (path.empty()) return nullptr;
    auto skeleton = createPooledAnimation(path);
    addChild(skeleton, zOrder);
    return skeleton;
}

bool qyUIAnimation::refresh(std::string_view path) {
    if (path == path_) return false;
    free();
    path_ = path;
    // A skeleton shown by its bare path has avatar 0; refreshAvatarId() sets the real id after
    // this call.
    avatarId_ = 0;
    skeleton_ = attach(path_, 0);
    if (skeleton_) skeleton_->clearTracks();
    curSequenceName_.clear();
    return true;
}

bool qyUIAnimation::refreshAvatarId(int avatarId) {
    const qyAvatarRecord* avatar = g_AvatarTable.getRecord(avatarId);
    if (!avatar) {
        platform::logWarning("can not find avatarId: {}", avatarId);
        return false;
    }
    if (!refresh(avatar->bone)) return false;
    avatarId_ = avatarId;
    // The figure is attached at 0, so -1 puts the root effect behind it and 1 puts the particles
    // in front. An avatar without one of them has an empty path, for which attach() returns null.
    for (const auto& [effect, zOrder] : {std::pair(avatar->idleFxRoot, -1), {avatar->idleFxParticle, 1}}) {
        if (auto shown = attach(effect, zOrder)) {
            shown->play("animation", true);
            idleEffects_.push_back(std::move(shown));
        }
    }
    return true;
}

bool qyUIAnimation::refreshHeroTemplateId(int templateId) {
    const qyHeroRecord* hero = g_HeroTable.getRecord(templateId);
    return refreshAvatarId(hero ? hero->avatarId : templateId);
}

void qyUIAnimation::free() {
    if (skeleton_) skeleton_->remove();
    for (const auto& effect : idleEffects_) effect->remove();
    skeleton_.reset();
    idleEffects_.clear();
    // With the path forgotten, the next refresh() with the same path loads the figure again
    // instead of returning false.
    path_.clear();
}

void qyUIAnimation::showIdleEffects(bool shown) {
    for (const auto& effect : idleEffects_) effect->setVisible(shown);
}

void qyUIAnimation::setAnimation(std::string_view name, bool loop, double speed) {
    if (!skeleton_) return;
    curSequenceName_ = name;
    skeleton_->clearTracks();
    // This speed belongs to the new track alone, while setTimeScale() sets that of the skeleton.
    if (engine::Track* track = skeleton_->play(name, loop)) track->speed = speed;
}

void qyUIAnimation::playAnimationOnce(std::string_view name, std::string_view next) {
    if (!skeleton_) return;
    // This keeps the name that was asked for, even when "idle" has to stand in below.
    curSequenceName_ = name;
    if (!skeleton_->play(name, false)) {
        platform::logWarning("setAnimation failed: {}", name);
        skeleton_->play("idle", false);
    }
    // Each half falls back by itself: a missing first sequence still leads on to the wanted loop,
    // and a missing loop ends in a looping "idle".
    if (!skeleton_->queue(next, true)) {
        platform::logWarning("addAnimation failed: {}", next);
        skeleton_->queue("idle", true);
    }
}

void qyUIAnimation::clearTracks() {
    if (skeleton_) skeleton_->clearTracks();
}
void qyUIAnimation::setTimeScale(double speed) {
    if (skeleton_) skeleton_->setSpeed(speed);
}
double qyUIAnimation::getAnimDuration(std::string_view name) const {
    return skeleton_ ? skeleton_->duration(name) : 0;
}
void qyUIAnimation::setStartTime(double seconds) {
    if (skeleton_) skeleton_->advance(seconds);
}
bool qyUIAnimation::isComplete() const {
    // With no skeleton or no current track the answer is false, so an empty node never counts as
    // finished.
    const engine::Track* track = skeleton_ ? skeleton_->current() : nullptr;
    return track && track->completed;
}
