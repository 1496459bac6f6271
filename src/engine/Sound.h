#pragma once
#include <string_view>

// Music and sound effects by path; a missing file or device is silence.
namespace engine::sound {

void playMusic(std::string_view path, bool loop = true);
void setMusicVolume(double volume);  ///< 0..1; music at 0 plays on unheard

/// Answers a number by which it can be stopped, 0 when nothing plays.
int playEffect(std::string_view path, bool loop = false);
void stopEffect(int id);
void stopAllEffects();
/// Those that would go on for ever.
void stopLoops();
void preloadEffect(std::string_view path);
void setEffectsVolume(double volume);

/// Nothing sounds until it is taken back: the music then goes on where it was, and no effect has begun.
void setPaused(bool paused);

}  // namespace engine::sound
