/*
 * Decides whether a hero deserves a mark because a skill, quality, training, partner or piece of
 * equipment could be improved at once. Each check weighs one kind of growth against its table, its
 * level limits and what the player owns, and changes nothing. getHeroNotify joins the checks for
 * one hero, anyNotify spreads that over a list, and getAllHeroNotify sums up the lists and the
 * fragments. Partner checks take their candidate from freeHeroes, checks for better equipment go
 * through hasBetterPiece.
 */
#include "gamecore/GameData.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/freeHeroes.h"
#include "gamecore/player/hero/prospects.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "platform/Log.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Training.h"
#include "tables/bag/qyEquipUpgradeTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroMainAttrUpgradeTable.h"
#include "tables/hero/qyHeroQualityUpgradeTable.h"
#include "tables/hero/qyHeroServantTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroSkillUpgradeTable.h"

// The marks on heroes: whether the player could raise something right now.

namespace {

/// Null, with a log line in the asker's name, for a hero that the table doesn't know.
const auto* recordIn(const auto& table, const HeroEntry& hero, std::string_view asker) {
    const auto* record = table.getRecord(hero.id());
    if (!record) platform::logWarning("{} hero template id: {}", asker, hero.id());
    return record;
}

}  // namespace

bool qyHeroHandler::getHeroCanskillUp(const HeroEntry& hero) const {
    // One skill is enough. It must stay within the hero's level: at hero level 20 a skill at 19
    // can rise, one at 20 can't. The record comes first, since its upgradeId selects the curve for
    // the ceiling and the price.
    return std::ranges::any_of(hero.SkillList, [&](const HeroEntry::Skill& skill) {
        const auto* record = g_HeroSkillTable.getRecord(skill.SkillId);
        return record && skill.Level < hero.HeroBaseInfo.Level &&
               !g_HeroSkillUpgradeTable.isHighest(record->upgradeId, skill.Level) &&
               g_HeroSkillUpgradeTable.getHeroSkillLevelUpNeed(record->upgradeId, skill.Level) <=
                   hero.HeroSubInfo.SkillPoint;
    });
}

bool qyHeroHandler::getHeroCanJuxingUp(const HeroEntry& hero) const {
    const HeroEntry::Base& base = hero.HeroBaseInfo;
    const auto* record = g_HeroTable.getRecord(base.TemplateId);
    if (!record || base.Quality >= record->qualityMax) return false;
    // The row is found by the present quality and holds what the step up from it needs.
    const auto* next = g_HeroQualityUpgradeTable.getRecord(record->qualityUpId, base.Quality);
    const auto& wealth = *g_Self->kWealthHandler;
    return next && next->heroLvl <= base.Level && wealth.canPay(next->item) &&
           wealth.hasEnoughMoney(ECommonAwardType::Gold, next->gold);
}

bool qyHeroHandler::getHeroCanXiLian(const HeroEntry& hero) const {
    if (qyFunHelper::isLockNoTip(EFuncType::HeroRefresh)) return false;
    const HeroEntry::Base& base = hero.HeroBaseInfo;
    const auto* record = recordIn(g_HeroTable, hero, "getHeroCanXiLian");
    // The hero's tupo is the ceiling for the training level.
    if (!record || hero.WashInfo.Level >= record->tupo) return false;
    const Training training(hero);
    const auto& wealth = *g_Self->kWealthHandler;
    // Without a row for this aptitude and level there is no stage to train in, so neither price is
    // asked.
    if (!g_HeroMainAttrUpgradeTable.getRecord(aptitudeOf(base), hero.WashInfo.Level)) return false;
    // Training has two phases. Until the stage is through, only the material counts; after that
    // the hero's own level and the price of the breakthrough decide.
    if (!training.isThrough()) return wealth.canPay(training.price(TrainWith::Material));
    return base.Level >= training.stage().unlockLvl && wealth.canPay(training.breakThroughPrice());
}

const HeroEntry* qyHeroHandler::getStrongestFree(int master) const {
    // freeHeroes puts the strongest first, so the front is the answer; null where nobody is free.
    const auto free = freeHeroes(master);
    return free.empty() ? nullptr : free.front();
}

bool qyHeroHandler::getHeroCanParner(const HeroEntry& hero, int place) const {
    const auto* places = recordIn(g_HeroServantTable, hero, "getHeroCanParners");
    // A hero who serves a master can't have partners of his own.
    if (!places || !takesPartners(hero.HeroBaseInfo) || hero.PartnerInfo.MasterTid > 0) return false;
    const HeroEntry* free = getStrongestFree(hero.id());
    if (const int partner = hero.PartnerInfo.at(place)) {
        const HeroEntry* serving = getHeroByTemplateId(partner);
        // A filled place counts only if someone free is strictly stronger: against a partner of
        // 500, another of 500 changes nothing and one of 501 does. The level of the place isn't
        // asked again.
        return serving && free && free->HeroBaseInfo.FV > serving->HeroBaseInfo.FV;
    }
    // An empty place needs someone free and the hero level that opens it.
    return free && hero.HeroBaseInfo.Level >= places->slots.number(place).attrLevel;
}

bool qyHeroHandler::getHeroCanParners(const HeroEntry& hero) const {
    return getHeroCanParner(hero, 1) || getHeroCanParner(hero, 2) || getHeroCanParner(hero, 3);
}

bool qyHeroHandler::hasEmptyPartnerPlace(const HeroEntry& fighter) const {
    // Only fighters in the formation are asked, and only once followers are unlocked.
    if (qyFunHelper::isLockNoTip(EFuncType::Follower) || !g_Self->kFormation->isInFormation(fighter.id()))
        return false;
    const auto isEmpty = [&](int place) {
        // The first test leaves out filled places, for which getHeroCanParner would also report a
        // possible exchange.
        return fighter.PartnerInfo.at(place) == 0 && getHeroCanParner(fighter, place);
    };
    return isEmpty(1) || isEmpty(2) || isEmpty(3);
}

bool qyHeroHandler::hasEmptyPartnerPlace() const {
    return std::ranges::any_of(g_GameData.HeroList,
                               [this](const HeroEntry& hero) { return hasEmptyPartnerPlace(hero); });
}

EItemQuality qyHeroHandler::getEquipUpgradeQuality(const qyItemRecord& equip) {
    return upgradeColumnOf(equip);
}

bool qyHeroHandler::equipCanUpgrade(const HeroEntry::Worn& worn) const {
    const auto* item = g_ItemTable.getRecord(worn.Equip.TemplateId);
    // A piece can't be raised beyond the player's level, whatever gold there is.
    if (!item || worn.Equip.Level >= g_Self->getLevel()) return false;
    const auto cost = g_EquipUpgradeTable.getCost(worn.Equip.Level, getEquipUpgradeQuality(*item));
    // No cost in the table means no further upgrade.
    return cost && *cost <= g_GameData.Wealth[ECommonAwardType::Gold];
}

// Compares with a worn piece only; an empty slot answers no here and is dealt with in
// getHeroEquipNotify.
bool qyHeroHandler::hasBestEquipCanChange(const HeroEntry& hero, EEquipType slot) const {
    return recordIn(g_HeroTable, hero, "hasBestEquipCanChange") && hero.wornAt(slot) &&
           hasBetterPiece(hero, slot);
}

bool qyHeroHandler::heroHasItemCanEquip(const HeroEntry& hero) const {
    const auto* record = recordIn(g_HeroTable, hero, "heroHasItemCanEquip");
    // Asks whether the bag holds something for the hero's type in any slot, without regard to what
    // he wears.
    return record && std::ranges::any_of(kEquipSlots, [&](EEquipType slot) {
               return g_Self->kBagEquipHandler->getBestQuality(slot, record->heroType).has_value();
           });
}

bool qyHeroHandler::getHeroEquipNotify(const HeroEntry& hero) const {
    const auto& bag = *g_Self->kBagEquipHandler;
    for (const EEquipType slot : kEquipSlots) {
        // A worn piece is asked for every improvement; an empty slot only needs something in the
        // bag that fits. The first hit ends the search.
        if (const HeroEntry::Worn* worn = hero.wornAt(slot)) {
            if (equipCanUpgrade(*worn) || hasBestEquipCanChange(hero, slot) ||
                bag.getEquipCanEnchant(worn->Equip) || bag.getEquipCanJueXing(worn->Equip) ||
                bag.getEquipCanCuilian(worn->Equip))
                return true;
            // A worn piece with nothing to improve must not reach the test for empty slots.
            continue;
        }
        const auto* record = recordIn(g_HeroTable, hero, "error");
        // Without the hero's type no empty slot can be matched, so the search ends here.
        if (!record) return false;
        if (bag.getBestQuality(slot, record->heroType)) return true;
    }
    return false;
}

bool qyHeroHandler::getHeroNotify(const HeroEntry& hero) const {
    // The checks stop at the first yes, so their order affects only the work done.
    return g_Self->kHeroFragHandler->getHeroCanStarUp(hero.id()) || getHeroCanParners(hero) ||
           getHeroCanskillUp(hero) || getHeroCanJuxingUp(hero) || getHeroCanXiLian(hero) ||
           getHeroEquipNotify(hero);
}

namespace {

bool anyNotify(const qyHeroHandler::List& heroes) {
    // Goes through g_Self because it stands outside the class and has no handler of its own.
    return std::ranges::any_of(
        heroes, [](const HeroEntry* hero) { return g_Self->kHeroHandler->getHeroNotify(*hero); });
}

}  // namespace

bool qyHeroHandler::getBattleHeroNotify() const { return anyNotify(getWorkHeros()); }
bool qyHeroHandler::getEntourageHeroNotify() const { return anyNotify(getEntourageHeros()); }
bool qyHeroHandler::geUnUseHeroNotify() const { return anyNotify(getNoUseHeros()); }

bool qyHeroHandler::getUnObtainHeroNotify() const {
    const auto& frags = *g_Self->kHeroFragHandler;
    // For heroes not yet owned, having enough fragments is all that counts.
    return std::ranges::any_of(frags.getSortedHeroFragsByType(),
                               [&](const FragEntry& frag) { return frags.isEnough(frag); });
}

bool qyHeroHandler::getAllHeroNotify() const {
    // Idle heroes are left out: their mark comes from geUnUseHeroNotify alone.
    return getBattleHeroNotify() || getEntourageHeroNotify() || getUnObtainHeroNotify();
}
