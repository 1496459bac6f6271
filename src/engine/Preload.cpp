#include "engine/Preload.h"

#include "engine/draw/GraphicsMemory.h"
#include "engine/draw/SkeletonData.h"

namespace engine {

void preloadPicture(std::string_view path, const TextureLook& look, float scale) {
    if (auto* memory = graphicsMemory())
        memory->preload({TextureCache::instance().get(path).get(), look, scale});
}

void keepShownPictures() {
    if (auto* memory = graphicsMemory()) memory->keepShown();
}

std::vector<std::string> skeletonPictures(const std::string& basePath) {
    std::vector<std::string> paths;
    for (const auto& part : loadSkeleton(basePath)->parts) paths.push_back(part.picture->path());
    return paths;
}

}  // namespace engine
