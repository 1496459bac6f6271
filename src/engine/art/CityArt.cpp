/*
 * Finds a city picture by its path, among the buildings first and then the scenery, and gives its
 * size or paints it.
 */
#include "engine/art/CityArt.h"

#include <algorithm>

#include "engine/art/CityBuildings.h"

namespace engine {

namespace {

constexpr std::string_view kFolder = "image/city/";

const CityPicture* pictureAt(std::string_view path) {
    if (!path.starts_with(kFolder)) return nullptr;
    // Cuts off folder and extension: "image/city/wall.png" gives "wall".
    const std::string_view name = path.substr(kFolder.size(), path.rfind('.') - kFolder.size());
    for (const auto pictures : {cityBuildings(), cityScenery()})
        if (const auto found = std::ranges::find(pictures, name, &CityPicture::name); found != pictures.end())
            return &*found;
    return nullptr;
}

}  // namespace

bool hasCityArt(std::string_view path) { return pictureAt(path) != nullptr; }
// Only for paths that hasCityArt accepts, as the result of the search is used unchecked; the same
// holds for cityArt.
Size cityArtSize(std::string_view path) { return pictureAt(path)->size; }
void cityArt(Painter& painter, const Subject& subject) { pictureAt(subject.path)->paint(painter); }

}  // namespace engine
