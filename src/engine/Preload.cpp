/*
 * Hands wishes for pictures on to the graphics memory, if there is one. Where there is none,
 * preloading does nothing and keepPicture answers true, so a caller who asks until the picture is
 * there comes to an end.
 */
#include "engine/Preload.h"

#include "engine/draw/GraphicsMemory.h"
#include "engine/draw/SkeletonData.h"

namespace engine {

void preloadPicture(std::string_view path, const TextureLook& look, float scale) {
    if (auto* memory = graphicsMemory())
        memory->preload({TextureCache::instance().get(path).get(), look, scale});
}

bool keepPicture(std::string_view path) {
    auto* memory = graphicsMemory();
    if (!memory) return true;
    const TexturePtr texture = TextureCache::instance().get(path);
    memory->keep(*texture);
    return memory->preload({texture.get(), {}, GraphicsMemory::kFinest});
}

void showLacking() {
    if (auto* memory = graphicsMemory()) memory->showLacking();
}

void keepShownPictures() {
    if (auto* memory = graphicsMemory()) memory->keepShown();
}

// A picture that several parts share is listed once for each of them.
std::vector<std::string> skeletonPictures(const std::string& basePath) {
    std::vector<std::string> paths;
    for (const auto& part : loadSkeleton(basePath)->parts) paths.push_back(part.picture->path());
    return paths;
}

}  // namespace engine
