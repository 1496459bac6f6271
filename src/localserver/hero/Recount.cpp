#include "localserver/hero/Recount.h"

#include "localserver/hero/Heroes.h"
#include "protocol/hero/Fates.h"
#include "tables/bag/qyEquipSuitTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyHeroServantTable.h"

namespace {

void addSuit(const xkEquipSuitRecord& suit, int pieces, AttributeGains& gains) {
    int needed = 2;
    for (const auto* bonuses : {&suit.abilityTwo, &suit.abilityThr, &suit.abilityFour}) {
        if (pieces < needed++) return;
        for (const AttributeBonus& bonus : *bonuses)
            gains.add({{bonus.AttrType, bonus.AttrAdditionType, bonus.AttrValue}});
    }
}

void addEquipment(const HeroEntry& hero, AttributeGains& gains) {
    std::map<int, int> suitPieces;
    for (const HeroEntry::Worn& worn : hero.EquipList) {
        gains.add(attributesOf(worn.Equip));
        if (worn.EEquipType >= EEquipType::Mount)
            ++suitPieces[g_ItemTable.getOrEmpty(worn.Equip.TemplateId).emboitementId];
    }
    for (const auto& [suit, pieces] : suitPieces) addSuit(g_EquipSuitTable.getOrEmpty(suit), pieces, gains);
}

void addFates(const HeroEntry& hero, const GameData& game, AttributeGains& gains) {
    for (const qyFateRecord* fate : fatesOf(hero)) {
        if (!isFateMet(*fate, game)) continue;
        if (fate->growthPercent != 0)
            gains.addShare(fate->fateAttr, fate->growthPercent);
        else
            gains.add(fate->fateAttr, fate->growthValue);
    }
}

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

void recount(const HeroEntry& hero, Role& role) {
    auto shares = partnersShares(hero, role.game);
    AttributeGains gains;
    gains.add(hero.WashInfo.MAttr);
    gains.add(shares);
    addEquipment(hero, gains);
    addFates(hero, role.game, gains);
    HeroStrength::run(role, hero, gains);
    auto attributes = attributesOf(hero.HeroBaseInfo, gains);
    const bool isAsCounted = shares == hero.PartnerInfo.PartnerAttr && attributes == hero.HeroAttr &&
                             fightValueOf(hero) == hero.HeroBaseInfo.FV;
    if (isAsCounted) return;  // most are, and what isn't touched needn't be copied and saved
    HeroEntry& counted = *ownedHero(role, hero.id());
    counted.PartnerInfo.PartnerAttr = std::move(shares);
    counted.HeroAttr = std::move(attributes);
    counted.HeroBaseInfo.FV = fightValueOf(counted);
}

}  // namespace

bool mayStrengthen(const Value& changes) {
    // What lies in the bag, too, helps nobody before somebody wears it.
    constexpr std::string_view kNoSource[] = {"Wealth",       "VipInfo",       "TargetTask",  "BagItemList",
                                              "HeroFragList", "EquipFragList", "BagEquipList"};
    const auto isSource = [&](const auto& part) { return std::ranges::count(kNoSource, part.first) == 0; };
    return std::ranges::any_of(changes["Game"].members(), isSource) || !changes["Notebook"].members().empty();
}

void recountHeroes(Role& role) {
    // Those who serve come first: their masters live on their fight value.
    for (const bool serves : {true, false}) {
        for (const HeroEntry& hero : role.game.HeroList) {
            if ((hero.PartnerInfo.MasterTid != 0) == serves) recount(hero, role);
        }
    }
    recountLineUp(role.game);
}
