#pragma once

#include "localserver/Hook.h"
#include "localserver/Note.h"
#include "localserver/Role.h"
#include "localserver/RoleChanges.h"
#include "protocol/hero/Strength.h"

/// Something outside a hero's own entry that makes it stronger. A feature adds its source in a file of its
/// own (tech/TechStrength.cpp), and its services need do nothing more:
///
///     const HeroStrength souls{[](const Role& role, const HeroEntry& hero, AttributeGains& gains) { … }};
using HeroStrength = Hook<struct HeroStrengthMoment, const Role&, const HeroEntry&, AttributeGains&>;

/// Brings every hero's attributes and fight value, and the line-up's, in line with all sources. The server
/// does it after every request that changed a source; a service only where its answer tells of them.
void recountHeroes(Role& role);
/// The line-up's greatest fight value, as it is counted today. Where that changes, the note takes another
/// name, and begins anew. (`BestFV` doesn't, so that no task that was reached is lost.)
extern const Note<double> kGreatestStrength;
/// Whether what has changed of a role can be a source.
bool mayStrengthen(const ChangedParts& changes);
