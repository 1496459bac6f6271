#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/Sound.h"

using namespace engine;

namespace {

/// A minute of silence, where the game looks for its sounds.
std::string silence() {
    constexpr std::uint32_t kRate = 8000, kLength = 60 * kRate;
    const std::string file = testing::TempDir() + "silence.wav";
    std::ofstream out(file, std::ios::binary);
    const auto number = [&](std::uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) out.put(static_cast<char>(value >> 8 * i & 255));
    };
    out << "RIFF", number(36 + kLength, 4), out << "WAVEfmt ", number(16, 4);
    number(1, 2), number(1, 2), number(kRate, 4), number(kRate, 4), number(1, 2), number(8, 2);
    out << "data", number(kLength, 4), out << std::string(kLength, '\x80');
    return std::filesystem::relative(file, "ui").string();
}

}  // namespace

TEST(Sound, RestsInTheBackgroundAndFindsADeviceThatComesLater) {
    const std::string file = silence();
    SDL_setenv("SDL_AUDIODRIVER", "none of the machine's", 1);
    sound::playMusic(file);
    EXPECT_FALSE(Mix_PlayingMusic());
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    sound::playMusic(file);
    ASSERT_TRUE(Mix_PlayingMusic());

    const int loop = sound::playEffect(file, true), once = sound::playEffect(file);
    EXPECT_TRUE(loop > 0 && once > 0);
    sound::setPaused(true);
    EXPECT_TRUE(Mix_PausedMusic());
    EXPECT_EQ(Mix_Paused(-1), Mix_Playing(-1));
    EXPECT_EQ(sound::playEffect(file), 0) << "timers go on in the background";
    sound::playMusic(file);
    EXPECT_TRUE(Mix_PausedMusic()) << "nor does another track begin there";
    sound::setPaused(false);
    EXPECT_FALSE(Mix_PausedMusic());
    EXPECT_EQ(Mix_Playing(-1), 2);

    sound::stopLoops();
    EXPECT_EQ(Mix_Playing(-1), 1) << "what ends by itself may";
    sound::stopEffect(once);
    EXPECT_EQ(Mix_Playing(-1), 0);
    sound::playMusic("");
}
