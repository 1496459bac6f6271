/*
 * Words a tech's first two bonuses at one level and joins them into a line. The tech's type picks
 * the form: World and Parter put a percentage into a phrase, the others give attribute name, plus
 * sign and number. An amount of zero or less adds no words.
 */
#include "gamelogic/tech/techEffect.h"

#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "tables/bag/qyItemTable.h"
#include "tables/tech/qyTechTable.h"

namespace {

constexpr int kShareOfSupporter = 23501, kYield = 23502;

std::string tell(const qyTechRecord& tech, const qyTechRecord::Bonus& bonus, int level) {
    const double amount = bonus.at(level);
    if (amount <= 0) return "";
    if (tech.type == ETechType::World) return formatText(kYield, percentText(amount));
    if (tech.type == ETechType::Parter) return formatText(kShareOfSupporter, percentText(amount));
    return getItemPropStr(static_cast<EAttrType>(bonus.attrType)) + "+" + numberText(amount);
}

}  // namespace

std::string techEffect(const qyTechRecord& tech, int level) {
    // Level 0 ends here, before a bonus is asked for its amount.
    if (level <= 0) return "";
    const std::string first = tell(tech, tech.bonuses[0], level), second = tell(tech, tech.bonuses[1], level);
    return first + (second.empty() ? "" : "  ") + second;
}
