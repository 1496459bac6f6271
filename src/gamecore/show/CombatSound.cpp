/*
 * Plays a battlefield sound by its path; an empty path stays silent.
 */
#include "gamecore/show/CombatSound.h"

#include "engine/Sound.h"

void playCombatSound(std::string_view path) {
    if (!path.empty()) engine::sound::playEffect(path);
}
