#pragma once
#include <span>
#include <string_view>

#include "art/Subject.h"

// Places of the game and what stands in them: the city, the campaign's maps.
namespace engine {

struct PlacePicture {
    std::string_view name;  ///< "city/pub" is image/city/pub.png
    Size size;
    void (*paint)(Painter&);
};
/// The buildings that the player enters. They stand 18 points above their lower edge.
std::span<const PlacePicture> cityBuildings();
/// The land around them, from the sky to the lotus in the canal.
std::span<const PlacePicture> cityScenery();
/// The camps and fortresses of the campaign, and the maps that they stand on.
std::span<const PlacePicture> campaignPlaces();

bool hasPlaceArt(std::string_view path);
Size placeArtSize(std::string_view path);
void placeArt(Painter& painter, const Subject& subject);
/// Puts one of the pictures into another, standing on a point.
void putPicture(Painter& painter, std::string_view name, double x, double foot, double scale);

/// The ground of a campaign chapter, by its number.
void chapterGround(Painter& painter, const Subject& subject);

}  // namespace engine
