#include "gamecore/player/hero/qyHeroSoulHallHandler.h"

#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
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
    return g_GameData["HeroAtlas"]["HeroAtlas"].contains(atlasId);
}
bool qyHeroSoulHallHandler::isHeroAtlasRelationActive(int relationId) const {
    return g_GameData["HeroAtlas"]["HeroRelation"].contains(relationId);
}

bool qyHeroSoulHallHandler::canActivate(const qyHeroAtlasRecord& portrait) const {
    return g_HeroTable.getOrEmpty(portrait.tid).preShow == 1 && owns(portrait.tid) &&
           !isHeroAtlasActive(portrait.id);
}

bool qyHeroSoulHallHandler::isComplete(const qyHeroAtlasRelationRecord& relation) const {
    return std::ranges::all_of(relation.tidList, [this](int heroId) {
        const auto* portrait = g_HeroAtlasTable.getRecordByHero(heroId);
        return owns(heroId) && portrait && isHeroAtlasActive(portrait->id);
    });
}

bool qyHeroSoulHallHandler::canActivate(const qyHeroAtlasRelationRecord& relation) const {
    return !isHeroAtlasRelationActive(relation.id) && isComplete(relation);
}

bool qyHeroSoulHallHandler::hasHeroAtlasRed() const {
    const auto waits = [this](const auto& record) { return canActivate(record); };
    return g_GameData["HeroAtlas"].isTable() &&
           (std::ranges::any_of(g_HeroAtlasTable.records(), waits) ||
            std::ranges::any_of(g_HeroAtlasRelationTable.records(), waits));
}

// --- Soul hall --------------------------------------------------------------------------------------------

SoulHall qyHeroSoulHallHandler::getHall(int hallId) const {
    const Value::List& halls = g_GameData["HeroSoulHallInfo"]["HeroSoulHallList"].items();
    const auto last = std::find_if(halls.rbegin(), halls.rend(),
                                   [=](const Value& hall) { return hall["HallId"].integer() == hallId; });
    return last == halls.rend() ? SoulHall{} : readAs<SoulHall>(*last);
}

bool qyHeroSoulHallHandler::hasHeroSoul(int hallId, int position, int quality) const {
    const auto souls = g_HeroSoulTable.getRecord(quality);
    if (souls.empty() || souls.front()->openLevel > g_Self->getLevel()) return false;
    if (!owns(g_HeroSoulHallTable.getHeroID(hallId, position))) return false;
    const auto first = std::ranges::find(souls, 1, &qyHeroSoulRecord::grade);
    if (first == souls.end()) return false;
    const Value& bought = g_GameData["HeroSoulHallInfo"]["HeroSoulHallList"]
                              .entryWith("HallId", hallId)["HeroSoulList"]
                              .entryWith("Position", position)["SoulList"];
    // Gold decides, whatever the soul costs.
    return bought.entryWith("HeroSoulId", (*first)->id).isNothing() &&
           g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Gold, (*first)->price.awardCount);
}

bool qyHeroSoulHallHandler::hasHeroSoul(int hallId, int position) const {
    for (int quality = 1; quality <= SoulHall::kQualities; ++quality) {
        if (hasHeroSoul(hallId, position, quality)) return true;
    }
    return false;
}

bool qyHeroSoulHallHandler::hasHeroSoul(const qyHeroSoulHallRecord& hall) const {
    if (hall.openLevel > g_Self->getLevel()) return false;
    for (int position = 1; position <= SoulHall::kPositions; ++position) {
        if (hasHeroSoul(hall.id, position)) return true;
    }
    return false;
}

bool qyHeroSoulHallHandler::hasHeroSoulHallByCountry(ECountryType country) const {
    return std::ranges::any_of(g_HeroSoulHallTable.getHeroSoulHallList(country),
                               [this](const auto* hall) { return hasHeroSoul(*hall); });
}

bool qyHeroSoulHallHandler::hasHeroSoulHall() const {
    constexpr std::array countries = {ECountryType::Wei, ECountryType::Shu, ECountryType::Wu,
                                      ECountryType::Qun};
    return std::ranges::any_of(countries,
                               [this](ECountryType country) { return hasHeroSoulHallByCountry(country); });
}
