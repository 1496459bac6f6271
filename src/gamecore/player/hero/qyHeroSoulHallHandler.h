#pragma once
#include "protocol/records/SoulHall.h"

struct qyHeroAtlasRecord;
struct qyHeroAtlasRelationRecord;
struct qyHeroSoulHallRecord;

/// The hero atlas and the soul hall: what the player has lit, and what waits to be lit.
class qyHeroSoulHallHandler {
public:
    bool isHeroAtlasActive(int atlasId) const;
    bool isHeroAtlasRelationActive(int relationId) const;
    bool canActivate(const qyHeroAtlasRecord& portrait) const;
    /// Whether all heroes of a relation are owned, and their portraits lit.
    bool isComplete(const qyHeroAtlasRelationRecord& relation) const;
    bool canActivate(const qyHeroAtlasRelationRecord& relation) const;
    /// Whether a portrait or a relation can be lit.
    bool hasHeroAtlasRed() const;

    /// What was bought for a hall; empty for one that the server hasn't told of.
    SoulHall getHall(int hallId) const;
    /// Whether the first soul of a quality can be bought for a hall's position 1 to 5, and helps a fighter.
    bool hasHeroSoul(int hallId, int position, int quality) const;
    /// The same of any quality.
    bool hasHeroSoul(int hallId, int position) const;
    /// Whether there is such a soul in a hall that is open: in this one, in one of a country, in any.
    bool hasHeroSoul(const qyHeroSoulHallRecord& hall) const;
    bool hasHeroSoulHallByCountry(ECountryType country) const;
    bool hasHeroSoulHall() const;
};
