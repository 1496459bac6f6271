/*
 * Decides where the atlas and the soul hall have something waiting for the player. The atlas part
 * compares owned heroes with the portraits and relations already active. The soul hall part
 * narrows down from countries to halls, positions and qualities, and ends in canBuy, which checks
 * level, ownership, earlier purchases and gold. The broader questions stop at the first hit.
 */
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"

#include "base/data/entryWith.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/told.h"
#include "protocol/records/HeroAtlas.h"
#include "tables/hero/HeroAttributes.h"
#include "tables/hero/qyHeroAtlasRelationTable.h"
#include "tables/hero/qyHeroAtlasTable.h"
#include "tables/hero/qyHeroSoulHallTable.h"
#include "tables/hero/qyHeroSoulTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

bool owns(int heroId) { return g_GameData.HeroList.find(heroId); }

}  // namespace

// --- Atlas ------------------------------------------------------------------------------------------------

bool qyHeroSoulHallHandler::isHeroAtlasActive(int atlasId) const {
    return std::ranges::count(told(&ActivePortraits::HeroAtlas), atlasId) > 0;
}
bool qyHeroSoulHallHandler::isHeroAtlasRelationActive(int relationId) const {
    return std::ranges::count(told(&ActivePortraits::HeroRelation), relationId) > 0;
}

bool qyHeroSoulHallHandler::canActivate(const qyHeroAtlasRecord& portrait) const {
    return g_HeroTable.getOrEmpty(portrait.tid).preShow == 1 && owns(portrait.tid) &&
           !isHeroAtlasActive(portrait.id);
}

// Owning the heroes isn't enough: each portrait has to be activated before the relation can be. A
// hero without a portrait record keeps its relation incomplete.
bool qyHeroSoulHallHandler::isComplete(const qyHeroAtlasRelationRecord& relation) const {
    return std::ranges::all_of(relation.tidList, [this](int heroId) {
        const auto* portrait = g_HeroAtlasTable.getRecordByHero(heroId);
        return owns(heroId) && portrait && isHeroAtlasActive(portrait->id);
    });
}

bool qyHeroSoulHallHandler::canActivate(const qyHeroAtlasRelationRecord& relation) const {
    return !isHeroAtlasRelationActive(relation.id) && isComplete(relation);
}

// Until the active portraits have been told, the answer is no, since nobody can say yet which are
// still waiting. The generic lambda picks the canActivate that fits the record.
bool qyHeroSoulHallHandler::hasHeroAtlasRed() const {
    const auto waits = [this](const auto& record) { return canActivate(record); };
    return isTold<ActivePortraits>() && (std::ranges::any_of(g_HeroAtlasTable.records(), waits) ||
                                         std::ranges::any_of(g_HeroAtlasRelationTable.records(), waits));
}

// --- Soul hall --------------------------------------------------------------------------------------------

SoulHall qyHeroSoulHallHandler::getHall(int hallId) const {
    // The entry found lies in this local list, so it is returned as a copy. A hall that wasn't
    // told of comes back with its id alone, which spares callers a null check.
    const auto halls = told(&SoulHalls::HeroSoulHallList);
    const SoulHall* known = entryWith(halls, &SoulHall::HallId, hallId);
    return known ? *known : SoulHall{.HallId = hallId};
}

/// All heroes of the hall's country gain by it, but only fights show that.
static bool helpsInFights(int hallId, int position) {
    const ECountryType country = g_HeroSoulHallTable.getOrEmpty(hallId).country;
    return std::ranges::any_of(g_Self->kFormation->getWorkingHeroIds(), [&](int fighter) {
        const qyHeroRecord& record = g_HeroTable.getOrEmpty(fighter);
        // One fighter of the country is enough, provided the position doesn't raise the very
        // attack that this fighter has no use for.
        return record.country == country && unusedAttackOf(record) != qyHeroSoulRecord::attributeAt(position);
    });
}

/// The first soul of a quality, for a position of a hall with what was bought for it.
static bool canBuy(const SoulHall& hall, int position, int quality) {
    const auto souls = g_HeroSoulTable.getRecord(quality);
    // The empty test has to come first, as front() needs an element. The first record's level
    // opens the whole quality.
    if (souls.empty() || souls.front()->openLevel > g_Self->getLevel()) return false;
    if (!owns(g_HeroSoulHallTable.getHeroID(hall.HallId, position))) return false;
    // The soul of grade 1 is looked up by its grade, not taken from the front, so its place in the
    // list doesn't matter.
    const auto first = std::ranges::find(souls, 1, &qyHeroSoulRecord::grade);
    if (first == souls.end()) return false;
    // Gold decides, whatever the soul costs.
    return !hall.holds(position, (*first)->id) &&
           g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Gold, (*first)->price.awardCount);
}

// Whether the position helps doesn't depend on the quality, so it is asked once, ahead of the
// loop. The end of iota is exclusive, hence the + 1.
static bool canBuy(const SoulHall& hall, int position) {
    const auto isWaiting = [&](int quality) { return canBuy(hall, position, quality); };
    return helpsInFights(hall.HallId, position) &&
           std::ranges::any_of(std::views::iota(1, SoulHall::kQualities + 1), isWaiting);
}

// The canBuy for a single quality doesn't ask whether fighters gain, so that is checked here; the
// overload without a quality gets the check from its own canBuy.
bool qyHeroSoulHallHandler::hasHeroSoul(int hallId, int position, int quality) const {
    return helpsInFights(hallId, position) && canBuy(getHall(hallId), position, quality);
}

bool qyHeroSoulHallHandler::hasHeroSoul(int hallId, int position) const {
    return canBuy(getHall(hallId), position);
}

// Here the hall's own open level counts as well. What was bought is fetched once and shared by all
// positions.
bool qyHeroSoulHallHandler::hasHeroSoul(const qyHeroSoulHallRecord& hall) const {
    if (hall.openLevel > g_Self->getLevel()) return false;
    const SoulHall bought = getHall(hall.id);
    return std::ranges::any_of(std::views::iota(1, SoulHall::kPositions + 1),
                               [&](int position) { return canBuy(bought, position); });
}

bool qyHeroSoulHallHandler::hasHeroSoulHallByCountry(ECountryType country) const {
    return std::ranges::any_of(g_HeroSoulHallTable.getHeroSoulHallList(country),
                               [this](const auto* hall) { return hasHeroSoul(*hall); });
}

// Only the halls of these four countries are asked; one of any other country wouldn't show up
// here.
bool qyHeroSoulHallHandler::hasHeroSoulHall() const {
    constexpr std::array countries = {ECountryType::Wei, ECountryType::Shu, ECountryType::Wu,
                                      ECountryType::Qun};
    return std::ranges::any_of(countries,
                               [this](ECountryType country) { return hasHeroSoulHallByCountry(country); });
}
