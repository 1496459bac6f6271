/*
 * Plays a long silent file through the real mixer with SDL's dummy drivers and asks the mixer what
 * is playing or paused. The one test is a single story whose steps build on each other: no device,
 * then a device, then background and return, then stopping. The sound must be a minute long so
 * that nothing ends by itself before it is checked.
 */
#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/Application.h"
#include "engine/Sound.h"
#include "tests/engine/StageFixture.h"

using namespace engine;

namespace {

/// A minute of silence, as the mixer plays it.
void writeSilence(const std::string& file) {
    // A frame is two channels of 16 bits, so four bytes; a minute takes 10,584,000 bytes.
    constexpr std::uint32_t kRate = 44100, kFrame = 4, kLength = 60 * kRate * kFrame;
    std::ofstream out(file, std::ios::binary);
    // WAV numbers are little-endian, so the lowest byte goes first on whatever machine this runs.
    const auto put = [&](std::uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) out.put(static_cast<char>(value >> 8 * i & 255));
    };
    // The RIFF size counts what follows its own field: 36 bytes of header and then the samples.
    out << "RIFF", put(36 + kLength, 4), out << "WAVEfmt ", put(16, 4);
    put(1, 2), put(2, 2), put(kRate, 4), put(kRate * kFrame, 4), put(kFrame, 2), put(16, 2);
    out << "data", put(kLength, 4), out << std::string(kLength, '\0');
}

/// The same under many names, from where the game looks for its sounds.
std::string silence(int number = 0) {
    const std::string folder = testing::TempDir(), file = fmt::format("{}silence{}.wav", folder, number);
    if (number == 0) writeSilence(file);
    std::error_code exists;
    // The links point to file 0, which has to be written first. A link left by an earlier run sets
    // the error code instead of throwing.
    if (number > 0) std::filesystem::create_symlink("silence0.wav", file, exists);
    // The path leads from "ui" to the temporary folder; the cut starts at the folder's closing
    // slash.
    return std::filesystem::relative(folder, "ui").string() + file.substr(folder.size() - 1);
}

struct Sound : StageTest {
    static void tell(Application& application, SDL_WindowEventID change) {
        SDL_Event window{}, quit{};
        window.type = SDL_WINDOWEVENT, quit.type = SDL_QUIT;
        window.window.event = static_cast<Uint8>(change);
        SDL_PushEvent(&window);
        // Queued behind the window event, so that run() handles the change and then returns.
        SDL_PushEvent(&quit);
        application.run();
    }
};

}  // namespace

TEST_F(Sound, RestsInTheBackgroundAndFindsADeviceThatComesLater) {
    const std::string file = silence();
    SDL_setenv("SDL_AUDIODRIVER", "none of the machine's", 1);
    sound::playMusic(file);
    EXPECT_FALSE(Mix_PlayingMusic());
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    // The first call failed to open a device, so this one has to try again rather than remember
    // the failure.
    sound::playMusic(file);
    ASSERT_TRUE(Mix_PlayingMusic());

    const int loop = sound::playEffect(file, true), once = sound::playEffect(file);
    EXPECT_TRUE(loop > 0 && once > 0);
    SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
    Application application({.title = "test"});
    tell(application, SDL_WINDOWEVENT_MINIMIZED);
    EXPECT_TRUE(Mix_PausedMusic());
    // The mixer counts paused channels as playing, so equal numbers mean that every one is paused.
    EXPECT_EQ(Mix_Paused(-1), Mix_Playing(-1));
    EXPECT_EQ(sound::playEffect(file), 0) << "timers go on in the background";
    sound::playMusic(file);
    EXPECT_TRUE(Mix_PausedMusic()) << "nor does another track begin there";
    tell(application, SDL_WINDOWEVENT_RESTORED);
    EXPECT_FALSE(Mix_PausedMusic());
    // The loop and the single effect are back; the one refused in the background was not saved up.
    EXPECT_EQ(Mix_Playing(-1), 2);

    sound::stopLoops();
    EXPECT_EQ(Mix_Playing(-1), 1) << "what ends by itself may";
    // Different names count as different sounds, so each takes another ten megabytes though the
    // content is the same.
    for (int number = 1; number < 6; ++number) sound::preloadEffect(silence(number));
    EXPECT_EQ(Mix_Playing(-1), 1) << "others need its memory, but it still plays";
    sound::stopEffect(once);
    EXPECT_EQ(Mix_Playing(-1), 0);
    sound::playMusic("");
}
