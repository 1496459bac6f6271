#pragma once

#include "gamebase/window/Parts.h"
#include "protocol/records/HeroEntry.h"
#include "tables/hero/qyHeroTable.h"

/// A hero of the player with its design record, good until the next answer. Screens keep the template id.
struct OwnedHero {
    const HeroEntry& entry;
    const HeroEntry::Base& base;
    const qyHeroRecord& record;

    int id() const { return record.id; }
};

/// Nothing for a hero that isn't owned and, with a log line, for one without a record.
std::optional<OwnedHero> findOwnedHero(int templateId);

/// The template ids on a tab of the hero list, in its order and unfiltered.
std::vector<int> heroesOf(EHeroTabType tab);

/// The badge of a rarity, awakening included.
std::string rarityPicture(int aptitude);
/// Fills "spriteType" and "spriteCountry".
void showTypeAndCountry(Parts& parts, const qyHeroRecord& record);
void playHeroVoice(int templateId);

/// "35/120"
std::string outOf(double have, double need);
