/*
 * Builds the names, descriptions and bonus lines that the bag's windows show, reading the hero
 * table, the item table or the currency's icon record according to what an award is.
 */
#include "gamelogic/bag/itemTexts.h"

#include "base/text/qyLanguage.h"
#include "gamebase/ui/qyColor.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroTable.h"

void showItemName(Label& label, const qyItemRecord& item, std::optional<EItemQuality> quality) {
    label.setText(item.name.text);
    label.setColor(qyColor::getItemColor(static_cast<int>(quality.value_or(item.quality))));
}

std::string descriptionOf(const Award& award) {
    if (award.isHero()) return g_HeroTable.getOrEmpty(award.awardId).description.text;
    if (award.isItem()) return g_ItemTable.getOrEmpty(award.awardId).description.text;
    return qyIconHelper::getMoneyPanelIconPath(award.awardType).description;
}

// Percentages are stored as fractions: 0.05 with a factor of 1 becomes 5 and gets a percent sign,
// while a plain 70 stays 70. The factor is applied before numberText formats the value.
std::string bonusText(const AttributeBonus& bonus, std::string_view between, double factor) {
    const bool percent = bonus.AttrAdditionType == EAttrAdditionType::Percent;
    return fmt::format("{}{}{}{}", getItemPropStr(bonus.AttrType), between,
                       numberText(bonus.AttrValue * factor * (percent ? 100 : 1)), percent ? "%" : "");
}
