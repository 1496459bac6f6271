/*
 * Gathers the lookups, wordings and small fillers that the equipment screens share. The texts
 * build on each other: bonusText() uses percentText(), and showGain() uses gainText(). Likewise
 * showEquipTip() fills the head through showEquipHead(), which leaves the name to setEquipName(),
 * and then adds fight value, stars and details.
 */
#include "gamelogic/bag/equipment/showEquip.h"

#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/StarRow.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamelogic/bag/equipment/qyEquipSubDetail.h"
#include "gamelogic/common/qyItem.h"
#include "platform/Log.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/records/EquipSlot.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyFateTable.h"

const qyItemRecord* findEquipRecord(int templateId) {
    const qyItemRecord* item = g_ItemTable.getRecord(templateId);
    if (!item) platform::logWarning("fail to get item record: {}", templateId);
    return item;
}

Value slotOf(const EquipEntry& equip, int heroTemplateId) {
    // A piece in the bag always goes out with hero 0, so a negative id can't reach the request.
    return toValue(heroTemplateId > 0 ? EquipSlot{EEquipSlotType::Hero, heroTemplateId, equip.EquipId}
                                      : EquipSlot{EEquipSlotType::Bag, 0, equip.EquipId});
}

bool isFateOf(int heroTemplateId, int equipTemplateId) {
    return std::ranges::any_of(g_FateTable.getRecordTemplateId(heroTemplateId),
                               [=](const qyFateRecord* fate) {
                                   // Fates among heroes are passed over, so a number in their
                                   // conditions that happens to equal the template isn't taken for
                                   // this piece.
                                   return fate->fateType != EFateType::Hero &&
                                          std::ranges::count(fate->fateCondition, equipTemplateId);
                               });
}

std::string percentText(double share) { return numberText(share * 100) + "%"; }

std::string bonusText(EAttrAdditionType kind, double value) {
    return "+" + (kind == EAttrAdditionType::Fixed ? numberText(value) : percentText(value));
}

std::string gainText(double gain) {
    constexpr int kUnchanged = 23137;
    // Rounded before it is compared, so 0.4 and -0.4 both read as unchanged and "-0" never
    // appears. 0.5 becomes "+1".
    const double whole = std::round(gain);
    return whole == 0 ? getStringTable(kUnchanged) : fmt::format("{:+.0f}", whole);
}

void showGain(Label& label, int text, double gain) {
    // The same rounding as in gainText(), so that colour and words agree: 0.4 is dim and
    // unchanged, -0.6 is red and "-1".
    const double whole = std::round(gain);
    label.setText(formatText(text, gainText(gain)));
    label.setColor(whole < 0 ? FONT_COLOR_RED : whole > 0 ? FONT_COLOR_GREEN : styleColor("dim"));
}

void setEquipName(const EquipEntry& equip, Label& label) {
    const std::string& name = g_ItemTable.getOrEmpty(equip.TemplateId).name.text;
    // The refine level is added only when there is one: level 3 gives the name with "+3", level 0
    // the bare name.
    label.setText(equip.CLevel != 0 ? fmt::format("{}+{}", name, equip.CLevel) : name);
    label.setColor(qyColor::getItemColor(static_cast<int>(equip.Quality)));
}

void showEquipHead(Parts& parts, const EquipEntry& equip) {
    auto& icon = parts.part<qyItem>("icon");
    icon.refreshEquip(equip);
    // The icon's own tip is turned off, as the view around it already tells of the piece.
    icon.setNeedTip(false);
    setEquipName(equip, parts.part<Label>("lbName"));
}

void showEquipTip(Parts& parts, const EquipEntry& equip, int heroTemplateId) {
    showEquipHead(parts, equip);
    parts.setText("lbFightValue", getStringTable(texts::FightValue) + amountText(equip.FV));
    parts.part<StarRow>("nodeEquipStar").show(equip.Star);
    // Stars need both a high enough quality and an unlocked star function. The row is filled in
    // either case and only its visibility changes.
    parts.setShown("nodeEquipStar",
                   equip.Quality >= kLowestForStars && !qyFunHelper::isLockNoTip(EFuncType::EquipUpStar));
    parts.part<qyEquipSubDetail>("detail").refreshDetail(equip, heroTemplateId);
    // Comes last because refreshDetail() changes the height of the detail, on which the tip's
    // layout depends.
    arrange(parts.part("tip"));
}
