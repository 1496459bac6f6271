#pragma once
#include "protocol/records/HeroEntry.h"

/// Those who neither fight nor serve, but for the master himself, the strongest first: who can serve him.
std::vector<const HeroEntry*> freeHeroes(int master);
