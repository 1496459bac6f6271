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

constexpr int kPositions = 5;
constexpr int kQualities = 5;

bool owns(int heroId) { return g_GameData.HeroList.find(heroId); }

}  // namespace

// --- Atlas ------------------------------------------------------------------------------------------------

bool qyHeroSoulHallHandler::isHeroAtlasActive(int atlasId) const {
    return g_GameData["HeroAtlas"]["HeroAtlas"].contains(atlasId);
}
bool qyHeroSoulHallHandler::isHeroAtlasRelationActive(int relationId) const {
    return g_GameData["HeroAtlas"]["HeroRelation"].contains(relationId);
}

bool qyHeroSoulHallHandler::hasHeroAtlasRed() const {
    if (!g_GameData["HeroAtlas"].isTable()) return false;
    const auto canLight = [this](const qyHeroAtlasRecord& portrait) {
        const auto* hero = g_HeroTable.getRecord(portrait.tid);
        return hero && hero->preShow == 1 && owns(portrait.tid) && !isHeroAtlasActive(portrait.id);
    };
    const auto isLit = [this](int heroId) {
        const auto* portrait = g_HeroAtlasTable.getRecordByHero(heroId);
        return owns(heroId) && portrait && isHeroAtlasActive(portrait->id);
    };
    return std::ranges::any_of(g_HeroAtlasTable.records(), canLight) ||
           std::ranges::any_of(g_HeroAtlasRelationTable.records(), [&](const auto& relation) {
               return !isHeroAtlasRelationActive(relation.id) && std::ranges::all_of(relation.tidList, isLit);
           });
}

// --- Soul hall --------------------------------------------------------------------------------------------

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

bool qyHeroSoulHallHandler::hasHeroSoulHallByCountry(ECountryType country) const {
    return std::ranges::any_of(g_HeroSoulHallTable.getHeroSoulHallList(country), [this](const auto* hall) {
        if (hall->openLevel > g_Self->getLevel()) return false;
        for (int position = 1; position <= kPositions; ++position) {
            for (int quality = 1; quality <= kQualities; ++quality) {
                if (hasHeroSoul(hall->id, position, quality)) return true;
            }
        }
        return false;
    });
}

bool qyHeroSoulHallHandler::hasHeroSoulHall() const {
    constexpr std::array countries = {ECountryType::Wei, ECountryType::Shu, ECountryType::Wu,
                                      ECountryType::Qun};
    return std::ranges::any_of(countries,
                               [this](ECountryType country) { return hasHeroSoulHallByCountry(country); });
}
