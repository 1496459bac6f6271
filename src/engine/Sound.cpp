#include "engine/Sound.h"

namespace engine::sound {

void playMusic(std::string_view /*path*/, bool /*loop*/) {}
void stopMusic() {}
void setMusicVolume(double /*volume*/) {}
int playEffect(std::string_view /*path*/, bool /*loop*/) { return 0; }
void stopEffect(int /*id*/) {}
void stopAllEffects() {}
void preloadEffect(std::string_view /*path*/) {}
void setEffectsVolume(double /*volume*/) {}

}  // namespace engine::sound
