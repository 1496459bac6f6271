#include "art/PlaceArt.h"

#include <algorithm>

namespace engine {

namespace {

constexpr std::string_view kFolder = "image/";

const PlacePicture* pictureNamed(std::string_view name) {
    for (const auto pictures : {cityBuildings(), cityScenery(), campaignPlaces()})
        if (const auto found = std::ranges::find(pictures, name, &PlacePicture::name);
            found != pictures.end())
            return &*found;
    return nullptr;
}

const PlacePicture* pictureAt(std::string_view path) {
    if (!path.starts_with(kFolder)) return nullptr;
    path.remove_prefix(kFolder.size());
    return pictureNamed(path.substr(0, path.rfind('.')));
}

}  // namespace

bool hasPlaceArt(std::string_view path) { return pictureAt(path) != nullptr; }
Size placeArtSize(std::string_view path) { return pictureAt(path)->size; }
void placeArt(Painter& painter, const Subject& subject) { pictureAt(subject.path)->paint(painter); }

void putPicture(Painter& p, std::string_view name, double x, double foot, double scale) {
    const PlacePicture* picture = pictureNamed(name);
    if (!picture) return;
    p.save();
    p.move(x - picture->size.width * scale / 2, foot - picture->size.height * scale * 0.94);
    p.scale(scale, scale);
    picture->paint(p);
    p.restore();
}

}  // namespace engine
