/*
 * Describes a piece of equipment in a block that fits its own height. refreshDetail() takes the
 * attributes from an owned piece, refreshFragDetail() works them out from the item table for one
 * still to be made, and both share the filling of the common texts, the suit and the gems. Each
 * ends in fitContent(), which must come last because its result is the height that the caller
 * gets. For an unknown template the old contents stay and the height is still answered.
 */
#include "gamelogic/bag/equipment/qyEquipSubDetail.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "engine/layout/Controls.h"
#include "gamebase/ui/qyColor.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "gamelogic/common/qyItem.h"
#include "protocol/bag/EquipRules.h"
#include "tables/bag/EquipAttributes.h"
#include "tables/bag/qyEquipSuitTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyFateTable.h"

namespace {

// The two suit numbers are the first of three consecutive texts, one for each bonus line: 10624 to
// 10626 for an owned piece, 10627 to 10629 for a preview.
constexpr int kHeroTypes = 10482, kOwnedSuitHeadings = 10624, kPreviewedSuitHeadings = 10627;

std::string heroTypesOf(const qyItemRecord& item) {
    static const std::map<EHeroType, int> names = {
        {EHeroType::Force, 11008}, {EHeroType::Intelligence, 11009}, {EHeroType::Tili, 11010}};
    std::string text;
    for (const EHeroType type : item.heroTypeList) {
        // A hero type without a name here is left out, where names.at() alone would throw.
        if (names.contains(type)) text += getStringTable(names.at(type)) + " ";
    }
    return text;
}

std::string bonusLine(EAttrType attribute, EAttrAdditionType kind, double value) {
    return getItemPropStr(attribute) + bonusText(kind, value);
}

// Main attributes are calculated with the template's quality and defaults for all else. Sub
// attributes come straight from the table.
std::vector<std::string> attributesWhenNew(const qyItemRecord& item) {
    std::vector<std::string> lines;
    for (const AttributeBonus& bonus : item.mainAttrList)
        lines.push_back(bonusLine(bonus.AttrType, bonus.AttrAdditionType,
                                  equipMainAttribute(item, bonus, {.quality = item.quality})));
    for (const AttributeBonus& bonus : item.subAttrList)
        lines.push_back(bonusLine(bonus.AttrType, bonus.AttrAdditionType, bonus.AttrValue));
    return lines;
}

// Constructing this object makes the tag known to layouts. Nothing refers to it by name, yet
// without it <equipdetail> would have no maker.
const engine::layout::AddControl kRegistered("equipdetail",
                                             [](const engine::layout::Attributes&,
                                                Size) -> engine::layout::Made {
                                                 return {make<qyEquipSubDetail>()};
                                             });

}  // namespace

qyEquipSubDetail::qyEquipSubDetail() : Widget("bag/equipment/equip_attributes", "attributes") {
    root().setAnchor({0, 0});
    root().setPosition(0, 0);
    setCascadesOpacity(true, true);
    // Gives the widget a size before the first refresh.
    fitContent();
}

float qyEquipSubDetail::refreshDetail(const EquipEntry& equip, int heroTemplateId) {
    if (const qyItemRecord* item = findEquipRecord(equip.TemplateId)) {
        refreshCommon(*item, qyBagEquipHandler::getBagEquipMainList(equip));
        showSuit(*item, kOwnedSuitHeadings, heroTemplateId);
        showGems(equip);
    }
    return fitContent();
}

float qyEquipSubDetail::refreshFragDetail(int templateId) {
    if (const qyItemRecord* item = findEquipRecord(templateId)) {
        refreshCommon(*item, attributesWhenNew(*item));
        showSuit(*item, kPreviewedSuitHeadings, 0);
        // An empty piece has no gems, so this hides the rows that an earlier piece may have left.
        showGems({});
    }
    return fitContent();
}

void qyEquipSubDetail::refreshCommon(const qyItemRecord& item, const std::vector<std::string>& attributes) {
    setText("lbHeroTypes", getStringTable(kHeroTypes) + heroTypesOf(item));
    setText("lbFates", getStringTable(texts::Fates) + g_FateTable.getFateName(item.id));
    fillPlaces<Label>("lbAttribute.", attributes,
                      [](Label& label, const std::string& attribute) { label.setText(attribute); });
    setText("lbDescription", item.description.text);
}

void qyEquipSubDetail::showSuit(const qyItemRecord& item, int firstHeading, int heroTemplateId) {
    const xkEquipSuitRecord* suit = g_EquipSuitTable.getRecord(item.emboitementId);
    setShown("suit", suit != nullptr);
    // The block is already hidden, so its old icons and lines needn't be cleared.
    if (!suit) return;

    const auto pieces = g_ItemTable.getSuitList(suit->id);
    fillPlaces<qyItem>("suitPiece.", pieces, [](qyItem& icon, const qyItemRecord* piece) {
        icon.refreshAward({ECommonAwardType::Item, piece->id, 1}, {.name = false, .count = false});
        icon.setShowGetWay(piece->id);
    });

    const int worn = g_Self->kHeroHandler->getEmboitement(heroTemplateId, pieces);
    int line = 0;
    for (const auto* bonuses : {&suit->abilityTwo, &suit->abilityThr, &suit->abilityFour}) {
        auto& label = part<Label>(fmt::format("lbSuit.{}", line + 1));
        label.setText(getStringTable(firstHeading + line) + qyItemTable::calEquipSuit(*bonuses));
        const Color forHero = worn >= line + 2 ? FONT_COLOR_GREEN : FONT_COLOR_GRAY;
        label.setColor(heroTemplateId != 0 ? forHero : FONT_COLOR_WHITE);
        ++line;
    }
}

void qyEquipSubDetail::showGems(const EquipEntry& equip) {
    const auto& gems = equip.AttrInfo.GemAttr;
    setShown("gems", !gems.empty());
    fillPlaces("gem.", gems, [](Parts& row, const auto& gem) {
        std::string text;
        // All of a gem's attributes go on one line, each with a space before it.
        for (const auto& [attribute, kind, value] : gem.AttrList)
            text += " " + bonusLine(attribute, kind, value);
        row.setPicture("spGem", qyIconHelper::getItemIconPath(gem.TemplateId));
        row.setText("lbGem", text);
    });
    setShown("elements", equip.AttrInfo.Addition != 0);
    setText("lbElements", percentText(equip.AttrInfo.Addition));
}

float qyEquipSubDetail::fitContent() {
    // The blocks come before the root, whose height depends on theirs and then becomes the
    // widget's own.
    for (const char* block : {"suitPieces", "suit", "gemRows", "gems", "elements"}) arrange(part(block));
    arrange(root());
    setContentSize(root().contentSize());
    return contentSize().height;
}
