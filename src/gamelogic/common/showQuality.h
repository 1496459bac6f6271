#pragma once
#include "gamebase/Ui.h"
#include "protocol/records/HeroEntry.h"

struct qyItemRecord;

/// A hero's name with its quality's plus, in its quality's colour.
void setHeroName(const HeroEntry::Base& hero, Label& label);
/// Shows as many of a row's marks, tagged from 1, as the item's quality counts, and none without an item.
void RefreshEquipQuality(Node& marks, const qyItemRecord* item);
