#pragma once
#include <span>

#include "engine/art/Painter.h"

namespace engine {

/// Something of the city with a shape of its own.
struct CityPicture {
    std::string_view name;
    Size size;
    void (*paint)(Painter&);
};

/// The buildings that the player enters. They stand 18 points above their lower edge.
std::span<const CityPicture> cityBuildings();
/// The land around them, from the sky to the lotus in the canal.
std::span<const CityPicture> cityScenery();

}  // namespace engine
