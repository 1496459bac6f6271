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
using Effect = std::unique_ptr<Mix_Chunk, decltype(&Mix_FreeChunk)>;

constexpr int kChannels = 24;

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

    bool isOpen() {
        if (state_ == State::Unknown) {
            const bool opened = Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 2048) == 0;
            if (!opened) platform::logInfo("No sound: {}", Mix_GetError());
            state_ = opened ? State::Open : State::Silent;
            if (opened) Mix_AllocateChannels(kChannels);
        }
        return state_ == State::Open;
    }

    void playMusic(const std::string& file, bool loop) {
        music_.reset(Mix_LoadMUS(file.c_str()));
        if (!music_) return platform::logWarning("{}: {}", file, Mix_GetError());
        Mix_VolumeMusic(levelOf(musicVolume));
        Mix_PlayMusic(music_.get(), loop ? -1 : 0);
    }
    void stopMusic() {
        if (music_) Mix_HaltMusic();
        music_.reset();
    }

    Mix_Chunk* effect(const std::string& file) {
        const auto [slot, isNew] = effects_.try_emplace(file, nullptr, Mix_FreeChunk);
        if (isNew) {
            slot->second.reset(Mix_LoadWAV(file.c_str()));
            if (!slot->second) platform::logWarning("{}: {}", file, Mix_GetError());
        }
        return slot->second.get();
    }

    int play(Mix_Chunk* effect, bool loop) {
        const int channel = Mix_PlayChannel(-1, effect, loop ? -1 : 0);
        if (channel < 0) return 0;
        Mix_Volume(channel, levelOf(effectsVolume));
        const int id = ++lastId_;
        playing_[static_cast<std::size_t>(channel)] = id;
        return id;
    }
    void stop(int id) {
        const auto found = std::ranges::find(playing_, id);
        if (id > 0 && found != playing_.end()) Mix_HaltChannel(static_cast<int>(found - playing_.begin()));
    }

    void stopEffects() const {
        if (state_ == State::Open) Mix_HaltChannel(-1);
    }

    double musicVolume = 1;
    double effectsVolume = 1;

private:
    Mixer() = default;
    ~Mixer() {
        stopMusic();
        stopEffects();
        if (state_ != State::Open) return;
        effects_.clear();
        Mix_CloseAudio();
    }

    enum class State { Unknown, Open, Silent } state_ = State::Unknown;
    Music music_{nullptr, Mix_FreeMusic};
    std::unordered_map<std::string, Effect> effects_;
    std::array<int, kChannels> playing_{};  ///< the number of the effect on each channel
    int lastId_ = 0;
};

}  // namespace

void playMusic(std::string_view path, bool loop) {
    auto& mixer = Mixer::instance();
    mixer.stopMusic();
    const std::string file = fileOf(path);
    if (!file.empty() && mixer.isOpen()) mixer.playMusic(file, loop);
}

void setMusicVolume(double volume) {
    auto& mixer = Mixer::instance();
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

}  // namespace engine::sound
