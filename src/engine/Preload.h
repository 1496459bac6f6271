#pragma once
#include <vector>

#include "engine/Texture.h"

// Loading ahead, so that no frame has to wait for a picture. What isn't drawn is dropped again after a while:
// whoever needs it kept asks again now and then, which costs next to nothing.
namespace engine {

/// As it will be drawn; `scale` is how many pixels of the screen one of its points will cover.
void preloadPicture(std::string_view path, const TextureLook& look, float scale);
/// Fine enough for any screen, and never dropped again: for what must come up without a wait. Answers whether
/// it is there; where pictures are painted beside the game, the first call only asks for it.
bool keepPicture(std::string_view path);
/// What shows at present stays loaded from now on, as fine as it is.
void keepShownPictures();
/// Reads a skeleton's file, and answers the paths of its pictures.
std::vector<std::string> skeletonPictures(const std::string& basePath);
/// The next frame doesn't wait for pictures that it lacks: something moves beneath the player's finger.
void showLacking();

}  // namespace engine
