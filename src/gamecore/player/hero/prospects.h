#pragma once
#include <optional>

#include "protocol/records/HeroEntry.h"
#include "tables/bag/BagEnums.h"

/// A way in which the line-up can grow at once, with what the player holds.
enum class EGrowth { Level, Quality, Star, Partners, Skills, Equipment };

struct Prospect {
    /// Of the whole line-up, in fight value.
    double gain = 0;
    /// The fighter who gains most; 0 where nobody does.
    int hero = 0;
    /// That fighter's level afterwards.
    int level = 0;
};

/// What it would bring those who fight, worked out in a copy of the game. Nothing where nobody would notice
/// it: whatever advises players asks here, and then is silent.
Prospect prospectOf(EGrowth growth);

/// What a hero's fight value gains at once by a piece in place of the one worn there. Often it loses, for the
/// new one hasn't grown yet.
double gainOfWearing(int hero, EEquipType slot, const EquipEntry& piece);
/// The same once the two have exchanged their growth; nothing where they can't.
std::optional<double> gainOfInheriting(int hero, EEquipType slot, const EquipEntry& piece);
/// Whether the bag holds a piece by which the hero gains, in either way.
bool hasBetterPiece(const HeroEntry& hero, EEquipType slot);
/// The one by which it gains most; null where none helps.
const EquipEntry* betterPiece(const HeroEntry& hero, EEquipType slot);
/// What the wearer, or without one the piece itself, gains by that gem in the hole counted from 1.
double gainOfGem(int hero, const EquipEntry& piece, int hole, int gem);
