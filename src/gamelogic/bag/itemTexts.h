#pragma once
#include "gamebase/Ui.h"
#include "tables/bag/qyItemTable.h"

/// In the colour of the given quality, else of the item's own.
void showItemName(Label& label, const qyItemRecord& item, std::optional<EItemQuality> quality = {});
/// Of a hero, an item or a currency.
std::string descriptionOf(const Award& award);
/// "物攻 +70", "生命 +5%".
std::string bonusText(const AttributeBonus& bonus, std::string_view between, double factor = 1);
