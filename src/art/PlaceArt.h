#pragma once
#include <string_view>

#include "art/Subject.h"
#include "platform/Registered.h"

// Places of the game and what stands in them: the city, the campaign's maps.
namespace art {

struct PlacePicture {
    std::string_view name;  ///< "city/pub" is image/city/pub.png
    Size size;
    void (*paint)(Painter&);
};
/// Pictures with one name each, which can also stand in others; they go before all `Pictures`.
using Places = platform::Registered<PlacePicture>;

bool hasPlaceArt(std::string_view path);
Size placeArtSize(std::string_view path);
void placeArt(Painter& painter, const Subject& subject);
/// Puts one of the pictures into another, standing on a point.
void putPicture(Painter& painter, std::string_view name, double x, double foot, double scale);

/// The ground of a campaign chapter, by its number.
void chapterGround(Painter& painter, const Subject& subject);

}  // namespace art
