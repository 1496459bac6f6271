#pragma once
#include "gamebase/window/Parts.h"
#include "tables/hero/qyHeroTable.h"

// What the windows that explain a tag share.

/// Shows a tag's icon "spTag", its name "lbName" and its steps in the four labels "lbStep". Told how many
/// fielded heroes carry it, it marks the steps that count in battle.
void showTag(Parts& view, int tagId, std::optional<int> fielded = {});
/// Fills the list "carriers" with heads, in colour those that stand out.
void showCarriers(Parts& view, const qyHeroTable::List& heroes, std::function<bool(int heroId)> standsOut);
