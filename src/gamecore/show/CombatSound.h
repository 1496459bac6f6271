#pragma once
#include <string_view>

/// A sound of the battlefield. The same one doesn't start twice at once, however many blows fall together.
void playCombatSound(std::string_view path);
