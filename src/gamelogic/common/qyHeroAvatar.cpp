/*
 * Shows a hero's model at an even height and plays its animations. Each refresh sets the body,
 * starts the idle loop and fits the scale; the one by template also gathers the longer actions
 * from which a random one is later drawn. Starting an animation cancels a voice that is still
 * waiting for its moment.
 */
#include "gamelogic/common/qyHeroAvatar.h"

#include "base/util/qyUtil.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "platform/Log.h"
#include "tables/combat/qyAvatarSoundTable.h"
#include "tables/hero/qyAvatarTable.h"

namespace {

constexpr double kHeight = 210, kGreatestScale = 1.3;
constexpr double kShortestAction = 0.5;

}  // namespace

void qyHeroAvatar::refresh(int templateId, bool awakened) {
    // Emptied before the model is checked, so a failed refresh leaves no actions of the former
    // hero.
    actions_.clear();
    show(templateId, awakened, "idle");
    if (!body().skeleton()) return platform::logWarning("There is no hero {} for a model", templateId);
    playIdleAnimation();
    fitHeight();
    for (const std::string_view sequence : {"move", "phyattack", "skill1", "skill2"})
        if (body().getAnimDuration(sequence) > kShortestAction) actions_.push_back(sequence);
}

void qyHeroAvatar::refreshAvatar(int id) {
    actions_.clear();
    free();
    body().refreshHeroTemplateId(id);
    playIdleAnimation();
    fitHeight();
}

void qyHeroAvatar::fitHeight() {
    // An offset of 300 gives a scale of 0.7; one of 150 would give 1.4 and is held at 1.3.
    if (const qyAvatarRecord* look = g_AvatarTable.getRecord(body().getAvatarId()))
        body().setScale(static_cast<float>(std::min(kHeight / look->hudOffsetY(), kGreatestScale)));
}

void qyHeroAvatar::loop(std::string_view sequence) {
    cancelVoice();
    body().setAnimation(sequence, true);
}

void qyHeroAvatar::playAnimationOnce(std::string_view sequence, std::string_view next) {
    cancelVoice();
    body().playAnimationOnce(sequence, next);
}

void qyHeroAvatar::playRandomAnimation() {
    if (actions_.empty()) return;
    const std::string_view sequence = actions_[qyUtil::random(1, static_cast<int>(actions_.size())) - 1];
    sequence == "move" ? loop(sequence) : playAnimationOnce(sequence);
    const auto voice = g_AvatarSoundTable.getSound(body().getAvatarId(), sequence);
    // Kept only after the animation has started, because starting it cancels the action in voice_.
    voice_ = run(engine::sequence(engine::wait(voice.second),
                                  engine::call([file = voice.first] { g_Audio.playSound(file); })));
}
