/*
 * Keeps a unit's sounds, dust and idle effects in step with the sequence its skeleton plays.
 * play() and playOnce() go through begin(); replay() calls adorn() itself and decides on the sound
 * by where it starts. adorn() stops the actions of this node first, so delayed sounds and changes
 * of speed have to be scheduled after it.
 */
#include "gamecore/show/qyHeroAnimation.h"

#include "engine/Action.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/show/qyHeroYanwu.h"
#include "tables/combat/qyAvatarSoundTable.h"
#include "tables/hero/qyAvatarTable.h"

using namespace engine;

namespace {

constexpr double kBlendSeconds = 0.09;
constexpr double kSoundAtOnce = 0.03;
/// While these play, the effects around the figure would only be in the way.
constexpr std::string_view kWithoutIdleEffects[] = {"phyattack", "skill1", "skill2", "skill1_1", "skill1_2"};

}  // namespace

qyHeroAnimation::qyHeroAnimation(const qyAvatarRecord& avatar, bool facesRight) : avatar_(avatar) {
    refreshAvatarId(avatar.templateId);
    skeleton()->setBlend("", "", kBlendSeconds);
    setMirrored(facesRight);
    setCascadesOpacity(true);
    heroYanwu_ = std::make_shared<qyHeroYanwu>();
    addChild(heroYanwu_, -1);
}

void qyHeroAnimation::play(std::string_view sequence, bool loop) {
    if (skeleton()->play(sequence, loop)) begin(sequence);
}

void qyHeroAnimation::playOnce(std::string_view sequence, std::string_view rest, double impact) {
    playAnimationOnce(sequence, rest);
    begin(sequence);
    const double strike = skeleton()->strikeTime(sequence);
    if (strike <= 0 || impact <= 0) return;
    // A sequence that strikes at 0.6 seconds, with an impact of 0.3, runs at 0.6 / 0.3 = 2 and
    // returns to 1 once the blow has fallen. This must follow begin(), whose stopActions() would
    // drop the return.
    skeleton()->current()->speed = strike / impact;
    run(engine::sequence(wait(impact), call([this] { skeleton()->current()->speed = 1; })));
}

void qyHeroAnimation::replay(std::string_view sequence, std::string_view rest, double from, double speed) {
    playAnimationOnce(sequence, rest);
    adorn(sequence);
    if (from <= 0) playSequenceSound(sequence);
    Track* track = skeleton()->current();
    // If the sequence didn't start, the current track is another one, whose time and speed are
    // left alone.
    if (!track || track->animation != sequence) return;
    track->time = from;
    track->speed = speed;
}

void qyHeroAnimation::begin(std::string_view sequence) {
    adorn(sequence);
    if (sequence != "run") playSequenceSound(sequence);
}

void qyHeroAnimation::adorn(std::string_view sequence) {
    stopActions();
    heroYanwu_->stop();
    if (sequence == "move") heroYanwu_->playMoveYanwu();
    if (sequence == "run") heroYanwu_->playRunYanwu();
    showIdleEffects(std::ranges::find(kWithoutIdleEffects, sequence) == std::end(kWithoutIdleEffects));
}

void qyHeroAnimation::playSequenceSound(std::string_view sequence) {
    const auto [path, delay] = g_AvatarSoundTable.getSound(avatar_.templateId, sequence);
    if (path.empty()) return;
    const auto sound = [path] { g_Audio.playSound(path); };
    if (delay <= kSoundAtOnce) return sound();
    run(engine::sequence(wait(delay), call(sound)));
}

void qyHeroAnimation::flash() {
    // Runs on the skeleton and not on this node, so a sequence that starts right after it doesn't
    // cut the glow short in adorn().
    skeleton()->run(tween(0.16, 0.6, 0, [this](double glow) { skeleton()->setGlow(glow); }));
}
