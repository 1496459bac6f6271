#pragma once
#include "tables/hero/HeroEnums.h"

/// The hero atlas and the soul hall: what the player has lit, and what waits to be lit.
class qyHeroSoulHallHandler {
public:
    bool isHeroAtlasActive(int atlasId) const;
    bool isHeroAtlasRelationActive(int relationId) const;
    /// Whether a portrait or a relation can be lit.
    bool hasHeroAtlasRed() const;

    /// Whether the first soul of a quality can be bought for a hall's position 1 to 5.
    bool hasHeroSoul(int hallId, int position, int quality) const;
    /// Whether there is such a soul in a hall that is open, of one country or of all.
    bool hasHeroSoulHallByCountry(ECountryType country) const;
    bool hasHeroSoulHall() const;
};
