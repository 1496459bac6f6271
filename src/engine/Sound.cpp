/*
 * Plays one piece of music and up to 24 effects at a time through SDL_mixer. The free functions
 * turn a path into a file and hand it to the single Mixer, which opens the device only once an
 * existing file is wanted. Decoded effects stay in a cache that is trimmed after each load. Each
 * started effect gets a number, noted under its channel, by which it can be stopped later.
 */
#include "engine/Sound.h"

#include <SDL_mixer.h>

#include <algorithm>
#include <filesystem>
#include <memory>
#include <string>
#include <unordered_map>

#include "platform/Files.h"
#include "platform/Log.h"

namespace engine::sound {

namespace {

using Music = std::unique_ptr<Mix_Music, decltype(&Mix_FreeMusic)>;
// Null samples mark a file that couldn't be read; used is the value of uses_ at the last request,
// so a smaller one is older.
struct Effect {
    std::unique_ptr<Mix_Chunk, decltype(&Mix_FreeChunk)> samples{nullptr, Mix_FreeChunk};
    std::uint64_t used = 0;
};

// Also the size of playing_, which is indexed by the mixer's channel numbers, so both must agree.
constexpr int kChannels = 24;
/// Of decoded effects, which take ten times their files: those of two fights.
constexpr std::size_t kMostBytes = 48 << 20;

int levelOf(double volume) { return static_cast<int>(std::clamp(volume, 0.0, 1.0) * MIX_MAX_VOLUME); }

/// The file below the resource root; "" for a missing one.
std::string fileOf(std::string_view path) {
    std::string file(path);
    if (!path.starts_with("ui/")) file.insert(0, "ui/");
    file = platform::inGameFolder(file);
    return std::filesystem::is_regular_file(file) ? file : std::string();
}

/// Opens the sound device when the first sound that exists is to play.
class Mixer {
public:
    static Mixer& instance() {
        static Mixer mixer;
        return mixer;
    }

    // Tries the device once and remembers the outcome, so a failed opening isn't repeated for each
    // effect; only lookForDevice allows another try.
    bool isOpen() {
        if (state_ == State::Unknown) {
            const bool opened = Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 2048) == 0;
            if (!opened) platform::logInfo("No sound: {}", Mix_GetError());
            state_ = opened ? State::Open : State::Silent;
            if (opened) Mix_AllocateChannels(kChannels);
        }
        return state_ == State::Open;
    }
    /// The device may have come since, as headphones do.
    void lookForDevice() {
        if (state_ == State::Silent) state_ = State::Unknown;
    }

    void playMusic(const std::string& file, bool loop) {
        music_.reset(Mix_LoadMUS(file.c_str()));
        if (!music_) return platform::logWarning("{}: {}", file, Mix_GetError());
        Mix_VolumeMusic(levelOf(musicVolume));
        Mix_PlayMusic(music_.get(), loop ? -1 : 0);
        // Music begun during a pause is held at once, and setPaused(false) then lets it sound.
        if (isPaused_) Mix_PauseMusic();
    }
    void stopMusic() {
        if (music_) Mix_HaltMusic();
        music_.reset();
    }

    // The samples belong to the cache and may go at a later load once they are idle, so play them
    // at once and don't keep the pointer.
    Mix_Chunk* effect(const std::string& file) {
        // An unreadable file keeps its empty slot, so it is neither loaded nor reported again.
        const auto [slot, isNew] = effects_.try_emplace(file);
        Effect& effect = slot->second;
        effect.used = ++uses_;
        if (isNew) {
            effect.samples.reset(Mix_LoadWAV(file.c_str()));
            if (!effect.samples) platform::logWarning("{}: {}", file, Mix_GetError());
            makeRoom();
        }
        return effect.samples.get();
    }

    /// Effects go that were not used for the longest time, but none that plays.
    void makeRoom() {
        std::size_t bytes = 0;
        std::vector<std::pair<std::uint64_t, std::string>> idle;
        for (const auto& [file, effect] : effects_) {
            if (!effect.samples) continue;  // unreadable, which is told only once
            bytes += effect.samples->alen;
            // The effect just asked for isn't playing yet, so its fresh stamp protects it. Playing
            // ones count towards the bytes but stay, which can leave the total above the limit.
            if (effect.used != uses_ && !isPlaying(*effect.samples)) idle.emplace_back(effect.used, file);
        }
        // The stamp comes first in the pair, so the oldest go first: with 50 MiB held, dropping
        // one of 3 MiB leaves 47 and ends the loop.
        std::ranges::sort(idle);
        for (const auto& [used, file] : idle) {
            if (bytes <= kMostBytes) return;
            bytes -= effects_[file].samples->alen;
            effects_.erase(file);
        }
    }
    static bool isPlaying(const Mix_Chunk& samples) {
        // A channel may still name its last chunk after it has finished, so Mix_Playing is asked
        // too.
        for (int channel = 0; channel < kChannels; ++channel)
            if (Mix_Playing(channel) && Mix_GetChunk(channel) == &samples) return true;
        return false;
    }

    int play(Mix_Chunk* effect, bool loop) {
        // The first -1 takes any free channel; when all are busy the answer is -1 and the effect
        // is dropped, as it is during a pause.
        const int channel = isPaused_ ? -1 : Mix_PlayChannel(-1, effect, loop ? -1 : 0);
        if (channel < 0) return 0;
        Mix_Volume(channel, levelOf(effectsVolume));
        // The new record replaces that of the sound before. If number 3 has ended and 9 now uses
        // its channel, stop(3) finds nothing and 9 plays on.
        playing_[static_cast<std::size_t>(channel)] = {++lastId_, loop};
        return lastId_;
    }
    void stop(int id) {
        stopIf([id](const Playing& playing) { return playing.id == id; });
    }
    void stopLoops() {
        stopIf([](const Playing& playing) { return playing.isLoop; });
    }

    void stopEffects() const {
        if (state_ == State::Open) Mix_HaltChannel(-1);
    }

    void setPaused(bool paused) {
        // Kept even without an open device, since playMusic and play look at it later.
        isPaused_ = paused;
        if (state_ != State::Open) return;
        paused ? Mix_PauseMusic() : Mix_ResumeMusic();
        paused ? Mix_Pause(-1) : Mix_Resume(-1);
    }

    double musicVolume = 1;
    double effectsVolume = 1;

private:
    Mixer() = default;
    // Music and samples must be freed before the device closes; left to the members' own
    // destructors, they would go after it.
    ~Mixer() {
        stopMusic();
        stopEffects();
        if (state_ != State::Open) return;
        effects_.clear();
        Mix_CloseAudio();
    }

    struct Playing {
        int id = 0;
        bool isLoop = false;
    };
    template <class Condition>
    void stopIf(Condition isMeant) {
        // Empty records have id 0 and are passed over, so stopping the 0 of a failed playEffect
        // does nothing.
        for (std::size_t channel = 0; channel < playing_.size(); ++channel)
            if (playing_[channel].id > 0 && isMeant(playing_[channel])) {
                Mix_HaltChannel(static_cast<int>(channel));
                playing_[channel] = {};
            }
    }

    enum class State { Unknown, Open, Silent } state_ = State::Unknown;
    Music music_{nullptr, Mix_FreeMusic};
    std::unordered_map<std::string, Effect> effects_;
    std::uint64_t uses_ = 0;
    std::array<Playing, kChannels> playing_{};  ///< what was last begun on each channel
    bool isPaused_ = false;
    int lastId_ = 0;
};

}  // namespace

void playMusic(std::string_view path, bool loop) {
    auto& mixer = Mixer::instance();
    // Comes before the file is looked for, so the old music ends even when the new file is
    // missing.
    mixer.stopMusic();
    mixer.lookForDevice();
    const std::string file = fileOf(path);
    if (!file.empty() && mixer.isOpen()) mixer.playMusic(file, loop);
}

void setMusicVolume(double volume) {
    auto& mixer = Mixer::instance();
    // Kept for music that starts later, while the call below changes what plays now.
    mixer.musicVolume = volume;
    Mix_VolumeMusic(levelOf(volume));
}

int playEffect(std::string_view path, bool loop) {
    auto& mixer = Mixer::instance();
    const std::string file = fileOf(path);
    if (file.empty() || !mixer.isOpen()) return 0;
    Mix_Chunk* effect = mixer.effect(file);
    return effect ? mixer.play(effect, loop) : 0;
}

void stopEffect(int id) { Mixer::instance().stop(id); }
void stopAllEffects() { Mixer::instance().stopEffects(); }
void stopLoops() { Mixer::instance().stopLoops(); }

// Counts as a use like playing does, but the effect may still be dropped before it is played if
// many others follow.
void preloadEffect(std::string_view path) {
    auto& mixer = Mixer::instance();
    const std::string file = fileOf(path);
    if (!file.empty() && mixer.isOpen()) mixer.effect(file);
}

void setEffectsVolume(double volume) {
    auto& mixer = Mixer::instance();
    mixer.effectsVolume = volume;
    Mix_Volume(-1, levelOf(volume));
}

void setPaused(bool paused) { Mixer::instance().setPaused(paused); }

}  // namespace engine::sound
