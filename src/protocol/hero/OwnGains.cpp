/*
 * Gathers into one AttributeGains what a hero has by itself. ownGains starts from an empty sum and
 * adds training, partners' shares, equipment with its suits, and the fates that are met. Amounts
 * and shares are only summed up here and applied to the attributes later, so none of these steps
 * depends on the one before.
 */
#include "protocol/hero/OwnGains.h"

#include "protocol/hero/Fates.h"
#include "tables/bag/qyEquipSuitTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyHeroServantTable.h"

namespace {

// The three lists need 2, 3 and 4 pieces, and the smaller bonuses stay in force beside the larger.
// Three pieces bring abilityTwo and abilityThr, then the loop ends because 3 is less than 4. A
// single piece brings nothing.
void addSuit(const xkEquipSuitRecord& suit, int pieces, AttributeGains& gains) {
    int needed = 2;
    for (const auto* bonuses : {&suit.abilityTwo, &suit.abilityThr, &suit.abilityFour}) {
        if (pieces < needed++) return;
        for (const AttributeBonus& bonus : *bonuses)
            gains.add({{bonus.AttrType, bonus.AttrAdditionType, bonus.AttrValue}});
    }
}

// Suit bonuses wait for a second loop, since the pieces of a suit must all be counted before its
// steps are known. The comparison with Mount goes by the order of the enum: pieces of the types
// before it give their own attributes but count towards no suit.
void addEquipment(const HeroEntry& hero, AttributeGains& gains) {
    std::map<int, int> suitPieces;
    for (const HeroEntry::Worn& worn : hero.EquipList) {
        gains.add(attributesOf(worn.Equip));
        if (worn.EEquipType >= EEquipType::Mount)
            ++suitPieces[g_ItemTable.getOrEmpty(worn.Equip.TemplateId).emboitementId];
    }
    for (const auto& [suit, pieces] : suitPieces) addSuit(g_EquipSuitTable.getOrEmpty(suit), pieces, gains);
}

// A fate gives either a share or an amount: once growthPercent is not zero, growthValue is
// ignored.
void addFates(const HeroEntry& hero, const GameData& game, AttributeGains& gains) {
    for (const qyFateRecord* fate : fatesOf(hero)) {
        if (!isFateMet(*fate, game)) continue;
        if (fate->growthPercent != 0)
            gains.addShare(fate->fateAttr, fate->growthPercent);
        else
            gains.add(fate->fateAttr, fate->growthValue);
    }
}

}  // namespace

// Places count from 1, so the first slot of the table reads PartnerInfo at 1. The place moves on
// even when no partner is found there, which keeps later slots in step. A partner with a fight
// value of 10000 in a slot of 0.02 gives a fixed 200.
std::vector<AttributeValue> partnersShares(const HeroEntry& hero, const GameData& game) {
    std::vector<AttributeValue> shares;
    int place = 0;
    for (const qyHeroServantRecord::Slot& slot : g_HeroServantTable.getOrEmpty(hero.id()).slots) {
        if (const HeroEntry* partner = game.HeroList.find(hero.PartnerInfo.at(++place)))
            shares.push_back(
                {slot.attrType, EAttrAdditionType::Fixed, partner->HeroBaseInfo.FV * slot.percent});
    }
    return shares;
}

AttributeGains ownGains(const HeroEntry& hero, const GameData& game) {
    AttributeGains gains;
    gains.add(hero.WashInfo.MAttr);
    gains.add(partnersShares(hero, game));
    addEquipment(hero, gains);
    addFates(hero, game, gains);
    return gains;
}
