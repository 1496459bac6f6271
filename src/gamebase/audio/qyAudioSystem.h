#pragma once
#include "gamebase/audio/AudioDefine.h"

/// Music and sound effects with the player's two switches.
///
///     g_Audio.playSound(AudioDefine::UI_AWARD);
class qyAudioSystem {
public:
    /// Takes over the switches as they were last time, and makes every control click.
    void start();

    bool isMusicMute() const { return musicMute_; }
    bool isSoundMute() const { return soundMute_; }
    void setMusicMute(bool mute);
    void setSoundMute(bool mute);
    void setMusicVolume(double volume);

    /// Nothing for the track that was started last, also when it is over. Plays on unheard while muted.
    void playMusic(std::string_view file);
    const std::string& currentMusic() const { return music_; }
    /// It ends by itself, as a cheer does.
    bool isMusicPlayedOnce() const;

    /// Answers a number by which it can be stopped, -1 when nothing plays. The same file plays at most eight
    /// times a second.
    int playSound(std::string_view file, bool loop = false);
    void stopSound(int id);
    void stopAllSound();
    /// For a scene that goes with all its windows: what has begun there ends, but for what would never.
    void stopLoops();
    void preloadSound(std::string_view file);
    /// Loads the sounds of battles, at the first call.
    void preloadBattleSounds();

private:
    void click(std::string_view file);

    bool musicMute_ = false;
    bool soundMute_ = false;
    bool battleSoundsLoaded_ = false;
    std::string music_;
    double lastClick_ = 0;
    std::map<std::string, double, std::less<>> lastPlayed_;
};
inline qyAudioSystem g_Audio;
