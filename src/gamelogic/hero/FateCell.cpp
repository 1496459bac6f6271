/*
 * Shows one fate in a cell: its bonus, the heroes or pieces it asks for, and a way to get them.
 * conditionsOf turns the record into a list of things, each marked as at hand or not.
 * colouredNames and wayTo each take a copy of that list, because they may reorder it. Whether the
 * bonus is lit is decided apart from the list, by isFateMet.
 */
#include "gamelogic/hero/FateCell.h"

#include "base/text/qyLanguage.h"
#include "base/util/qyUtil.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RichLabel.h"
#include "gamecore/GameData.h"
#include "gamecore/player/bag/qyGetWayHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/Openers.h"
#include "protocol/hero/Fates.h"
#include "protocol/hero/GrowthRules.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr int kWithHeroes = 10665, kWithEquipment = 10666;
/// The pure red of the markup can hardly be read on a dark row.
constexpr std::string_view kLackingRed = "0xFF6A4A";

struct Condition {
    Award thing;
    bool isAtHand;
};

// A piece counts when this hero wears it or it lies in the bag. For a hero the player doesn't own,
// the bag alone decides.
bool hasPiece(int heroId, int piece) {
    const HeroEntry* hero = g_GameData.HeroList.find(heroId);
    return (hero && wears(*hero, piece)) ||
           std::ranges::count(g_GameData.BagEquipList, piece, &EquipEntry::TemplateId);
}

std::vector<Condition> conditionsOf(const qyFateRecord& fate) {
    std::vector<Condition> conditions;
    for (const int id : fate.fateCondition) {
        if (fate.fateType != EFateType::Hero)
            conditions.push_back({{ECommonAwardType::Item, id, 1}, hasPiece(fate.templateId, id)});
        else if (g_HeroTable.getRecord(id))
            conditions.push_back({{ECommonAwardType::Hero, id, 1}, g_GameData.HeroList.find(id) != nullptr});
    }
    return conditions;
}

std::string colouredNames(std::vector<Condition> conditions) {
    // In Vietnamese the names at hand come first, each group keeping its order. With A and C
    // lacking and B at hand the text reads B,A,C there and A,B,C elsewhere.
    if (g_eLanguage == ELanguageType::vi) std::ranges::stable_partition(conditions, &Condition::isAtHand);
    std::string names;
    for (const auto& [thing, isAtHand] : conditions) {
        if (!names.empty()) names += ",";
        names += qyUtil::getRichColorString(thing.name(), isAtHand ? HEX_FONT_COLOR_GREEN : kLackingRed);
    }
    return names;
}

/// One after the other, those first that the player lacks.
std::function<void()> wayTo(std::vector<Condition> conditions) {
    std::ranges::stable_partition(conditions, std::logical_not(), &Condition::isAtHand);
    // The list must not be empty, since back() is read on each touch. The counter is shared by all
    // copies of the function, so the icon and the button step through one sequence. With A at hand
    // and B and C lacking, touches lead to B, C, A and then B again.
    return [conditions = std::move(conditions), touchCount = std::make_shared<std::size_t>()] {
        const Award& last = conditions.back().thing;
        if (last.isHero())
            showHeroGetWay(conditions[(*touchCount)++ % conditions.size()].thing.awardId);
        else if (g_ItemTable.getRecord(last.awardId))
            openGetWay(last.awardId);
    };
}

}  // namespace

std::string fateBonusText(const qyFateRecord& fate) {
    // A percentage of 0 means that the bonus is a plain value. Otherwise the fraction is scaled:
    // 0.2 is shown as 20%.
    return getItemPropStr(fate.fateAttr) + "+" +
           (fate.growthPercent == 0 ? numberText(fate.growthValue)
                                    : numberText(fate.growthPercent * 100) + "%");
}

// The fate must not be null. Filling a cell again makes a new touch counter, so the next touch
// starts with the first hero once more.
void showFate(Parts& cell, const qyFateRecord* fate) {
    const bool isActive = isFateMet(*fate, g_GameData);
    const std::vector<Condition> conditions = conditionsOf(*fate);
    cell.setText("lbBonus", fateBonusText(*fate));
    cell.part("lbBonus").setColor(isActive ? FONT_COLOR_GREEN : FONT_COLOR_WHITE);
    cell.setShown("spriteActive", isActive);
    cell.setText("lbCaption",
                 getStringTable(fate->fateType == EFateType::Hero ? kWithHeroes : kWithEquipment));
    cell.part<RichLabel>("txtNames").setRichString(colouredNames(conditions));
    // Set both ways, as a cell may have been filled with another fate before.
    for (const auto* name : {"icon", "btnGoto"}) cell.setShown(name, !conditions.empty());
    // Both wayTo and the icon read the last condition, so an empty list has to stop here.
    if (conditions.empty()) return;

    const auto onGoto = wayTo(conditions);
    cell.part<qyItem>("icon").refreshAward(conditions.back().thing, {.name = false, .count = false});
    cell.part<qyItem>("icon").onTap(onGoto);
    cell.onTap("btnGoto", onGoto);
}
