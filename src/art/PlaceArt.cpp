/*
 * Looks up registered pictures by file path or name and paints them, alone or standing inside
 * another picture. The map behind the lookups is built at the first query and kept, so
 * registration has to be over by then. Callers ask hasPlaceArt first: placeArtSize and placeArt
 * use the found picture without a check.
 */
#include "art/PlaceArt.h"

#include <map>

#include "platform/Log.h"

namespace art {

namespace {

constexpr std::string_view kFolder = "image/";

std::map<std::string_view, const PlacePicture*> picturesByName() {
    std::map<std::string_view, const PlacePicture*> pictures;
    for (const PlacePicture* picture : Places::all())
        if (!pictures.emplace(picture->name, picture).second)
            platform::logError("The picture {} is registered twice", picture->name);
    return pictures;
}

const PlacePicture* pictureNamed(std::string_view name) {
    static const auto pictures = picturesByName();
    const auto found = pictures.find(name);
    return found == pictures.end() ? nullptr : found->second;
}

const PlacePicture* pictureAt(std::string_view path) {
    if (!path.starts_with(kFolder)) return nullptr;
    path.remove_prefix(kFolder.size());
    // "city/pub.png" becomes "city/pub"; without a dot, rfind gives npos and substr keeps
    // everything.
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
    // Foot lies at 94 % of the height: a picture 100 high at scale 1 reaches 6 points below it.
    p.move(x - picture->size.width * scale / 2, foot - picture->size.height * scale * 0.94);
    p.scale(scale, scale);
    const double w = picture->size.width, h = picture->size.height, overhang = 0.25;
    // Asked after move and scale, so the box is in the picture's own points, with a quarter of its
    // size added on each side for what is painted beyond its edges.
    if (p.shows(-w * overhang, -h * overhang, w * (1 + 2 * overhang), h * (1 + 2 * overhang)))
        picture->paint(p);
    p.restore();
}

}  // namespace art
