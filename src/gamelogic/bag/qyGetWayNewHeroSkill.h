#pragma once
#include "gamebase/window/Parts.h"

/// Shows a hero's skills in the icons "skill.1" to "skill.5"; each tells what it does while it is held.
void showHeroSkills(Parts& view, int heroTemplateId);
