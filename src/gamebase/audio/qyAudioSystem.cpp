/*
 * Plays music and effects through engine::sound, and keeps the two mute switches in the
 * configuration. start restores the switches and listens to all controls; a release inside one
 * goes through soundOf and click to playSound, which drops what is muted, nameless or repeated too
 * soon. Muted music runs on at volume 0, while muted effects are stopped and new ones aren't
 * started.
 */
#include "gamebase/audio/qyAudioSystem.h"

#include "base/util/ConfigKey.h"
#include "base/util/qyGameCore.h"
#include "engine/Control.h"
#include "engine/Sound.h"
#include "platform/Clock.h"

namespace sound = engine::sound;
using namespace AudioDefine;

namespace {

constexpr double kEffectsVolume = 0.75;
// In seconds, both between two clicks and between two starts of one file.
constexpr double kShortestGap = 0.125;
constexpr std::string_view kPlayedOnce[] = {BGM_FIGHT_CHEER_WIN, BGM_FIGHT_CHEER_LOSE, BGM_FIGHT_BALANCE_WIN,
                                            BGM_FIGHT_BALANCE_LOSE};
// Bare names: preloadBattleSounds makes "audio/sound/cure.mp3" of "cure".
constexpr const char* kBattleSounds[] = {"attack_changqiangbin",
                                         "attack_daobing",
                                         "attack_dian",
                                         "attack_futou",
                                         "attack_gongqibing",
                                         "attack_gun",
                                         "attack_jian",
                                         "attack_lxh_rx",
                                         "attack_nubing",
                                         "attack_quantou",
                                         "bomb_1",
                                         "bomb_2",
                                         "bomb_3",
                                         "cure",
                                         "cure_2",
                                         "die_biaohannan",
                                         "die_jiaonan",
                                         "die_nianlaonan",
                                         "die_shaonv",
                                         "die_zhongniannv",
                                         "fly_normal1",
                                         "move",
                                         "rise_normal",
                                         "skill_dirt_attack",
                                         "behit_biaohannan",
                                         "behit_nianlaonan",
                                         "behit_nianqingnan",
                                         "behit_putongnan",
                                         "behit_shaonv",
                                         "behit_zhongniannv",
                                         "vo_female",
                                         "vo_male"};

// An empty path means silence, since playSound turns it down.
std::string_view soundOf(int tag) {
    switch (tag) {
        case SOUNDTAG_NOSOUND:
            return "";
        case SOUNDTAG_GUIDE:
            return "audio/sound/ui_guide.mp3";
        case SOUNDTAG_STARTFIGHT:
            return "audio/sound/ui_start_fight.mp3";
        case SOUNDTAG_ENTERGAME:
            return "audio/sound/ui_enter_game.mp3";
        default:
            return UI_CLICK;
    }
}

bool isOn(std::string_view key) { return qyGameCore::Instance().getConfigValue(key) == "1"; }

}  // namespace

void qyAudioSystem::start() {
    setMusicMute(isOn(CONFIG_KEY_SETTING_MUSICMUTE));
    setSoundMute(isOn(CONFIG_KEY_SETTING_SOUNDMUTE));
    sound::setEffectsVolume(kEffectsVolume);
    // The listener keeps this object's address, so the object has to live as long as controls
    // report to it.
    engine::Control::setGlobalListener([this](engine::ControlEvent event, engine::Control& control) {
        if (event == engine::ControlEvent::ReleaseInside) click(soundOf(control.soundTag()));
    });
}

/// A control may pass its tap on to another, as the tutorial's finger does: that is one tap, and one sound.
void qyAudioSystem::click(std::string_view file) {
    const double now = os_timenow();
    // The first comparison lets a click through when the clock has been set back, instead of
    // blocking it until the clock catches up.
    if (now >= lastClick_ && now < lastClick_ + kShortestGap) return;
    // Set even when the file is empty: a silent control that passes its tap on keeps the second
    // control silent too.
    lastClick_ = now;
    playSound(file);
}

void qyAudioSystem::setMusicMute(bool mute) {
    musicMute_ = mute;
    // Unmuting goes to full volume, whatever setMusicVolume was given before.
    setMusicVolume(mute ? 0 : 1);
    qyGameCore::Instance().setConfigValue(CONFIG_KEY_SETTING_MUSICMUTE, mute ? 1 : 0);
}

void qyAudioSystem::setSoundMute(bool mute) {
    soundMute_ = mute;
    // Stopped effects don't come back when the sound is switched on again.
    if (mute) stopAllSound();
    qyGameCore::Instance().setConfigValue(CONFIG_KEY_SETTING_SOUNDMUTE, mute ? 1 : 0);
}

void qyAudioSystem::setMusicVolume(double volume) { sound::setMusicVolume(std::clamp(volume, 0.0, 1.0)); }

void qyAudioSystem::playMusic(std::string_view file) {
    if (file == music_) return;
    // Must come before the next line, as isMusicPlayedOnce looks at music_ to decide whether the
    // track loops.
    music_ = file;
    sound::playMusic(file, !isMusicPlayedOnce());
}

bool qyAudioSystem::isMusicPlayedOnce() const { return std::ranges::count(kPlayedOnce, music_) > 0; }

int qyAudioSystem::playSound(std::string_view file, bool loop) {
    if (soundMute_ || file.empty()) return -1;
    const double now = os_timenow();
    const auto last = lastPlayed_.find(file);
    // A refused call doesn't renew the time: with calls every 0.05 seconds, those at 0.05 and 0.1
    // are refused and the one at 0.15 plays.
    if (last != lastPlayed_.end() && now < last->second + kShortestGap) return -1;
    lastPlayed_.insert_or_assign(std::string(file), now);
    const int id = sound::playEffect(file, loop);
    // Every failure becomes -1, which stopSound ignores, so callers can pass the answer on
    // unchecked.
    return id > 0 ? id : -1;
}

void qyAudioSystem::stopSound(int id) {
    if (id > 0) sound::stopEffect(id);
}

void qyAudioSystem::stopAllSound() { sound::stopAllEffects(); }

void qyAudioSystem::stopLoops() { sound::stopLoops(); }

void qyAudioSystem::preloadSound(std::string_view file) {
    if (!soundMute_) sound::preloadEffect(file);
}

void qyAudioSystem::preloadBattleSounds() {
    // Loads even while muted, unlike preloadSound: the flag allows one go, so sounds left out now
    // would not be loaded here after unmuting.
    if (std::exchange(battleSoundsLoaded_, true)) return;
    for (const char* name : kBattleSounds) sound::preloadEffect(fmt::format("audio/sound/{}.mp3", name));
}
