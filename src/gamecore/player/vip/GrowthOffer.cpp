#include "gamecore/player/vip/GrowthOffer.h"

#include "gamecore/GameData.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "protocol/records/ArenaInfo.h"
#include "protocol/records/OfficeInfo.h"
#include "tables/campaign/CampaignEnums.h"

namespace {

using enum E_GROWTH_TYPE;

const qyHeroHandler& heroes() { return *g_Self->kHeroHandler; }

bool level(int threshold) { return g_Self->getLevel() >= threshold; }
bool towerLayer(int threshold) {
    return g_Self->kPataHandler->hasInfo() && g_Self->kPataHandler->getBestLayer() >= threshold;
}
/// Who never fought in the arena has no rank there.
bool arenaRank(int threshold) {
    const int best = told(&ArenaInfo::ArenaBaseInfo).BestRank;
    return best > 0 && best <= threshold;
}
bool fightValue(int threshold) { return g_GameData.Formation.BestFV >= threshold; }

template <ELevelType difficulty>
bool chapter(int threshold) {
    return g_Self->kWarPathHandler->bForcePassed(threshold, difficulty);
}
constexpr auto normal = chapter<ELevelType::Normal>, elite = chapter<ELevelType::Elite>,
               nightmare = chapter<ELevelType::Nightmare>;

bool equipLevel(int threshold) { return heroes().hasEquipToLevel(threshold); }
bool equipRefined(int threshold) { return heroes().hasEquipToCLevel(threshold); }
bool equipStar(int threshold) { return heroes().hasEquipToStar(threshold); }
bool equipGems(int) { return heroes().hasEquipToAttr(); }

bool heroTrained(int threshold) { return heroes().hasHeroToLevel(threshold); }
bool heroStar(int threshold) { return heroes().hasHeroToStar(threshold); }
bool heroAwake(int) { return heroes().hasHeroAwake(); }
bool heroQuality(int threshold) { return heroes().hasHeroQuality(threshold); }

/// Offices are won in the contests between servers.
bool office(int threshold) {
    const auto held = ifTold<OfficeInfo>();
    return held && qyCrossServerHandler::isSeasonOpen() && held->OfficeId >= threshold;
}

// clang-format off
constexpr GrowthOffer kOffers[] = {
    {E_LEVEL, 40025, level}, {E_LEVEL, 40026, level}, {E_LEVEL, 40027, level}, {E_LEVEL, 40028, level},
    {E_LEVEL, 40029, level}, {E_LEVEL, 40030, level}, {E_LEVEL, 40031, level}, {E_LEVEL, 40032, level},
    {E_LEVEL, 40033, level}, {E_LEVEL, 40034, level}, {E_LEVEL, 40035, level}, {E_LEVEL, 40036, level},
    {E_LEVEL, 40037, level},

    {E_PATA, 40044, towerLayer}, {E_PATA, 40045, towerLayer}, {E_PATA, 40046, towerLayer},
    {E_PATA, 40047, towerLayer}, {E_PATA, 40048, towerLayer},

    {E_AREA, 40049, arenaRank}, {E_AREA, 40050, arenaRank}, {E_AREA, 40051, arenaRank},
    {E_AREA, 40052, arenaRank},

    {E_FV, 40060, fightValue}, {E_FV, 40061, fightValue}, {E_FV, 40062, fightValue}, {E_FV, 40063, fightValue},

    {E_PVE, 40064, normal}, {E_PVE, 40065, normal}, {E_PVE, 40066, normal}, {E_PVE, 40067, normal},
    {E_PVE, 40068, elite}, {E_PVE, 40069, elite}, {E_PVE, 40070, nightmare},
    {E_PVE, 40087, elite}, {E_PVE, 40088, elite}, {E_PVE, 40089, elite},
    {E_PVE, 40090, nightmare}, {E_PVE, 40091, nightmare}, {E_PVE, 40092, nightmare}, {E_PVE, 40093, nightmare},
    {E_PVE, 40094, nightmare},

    {E_EQUIP, 40039, equipLevel}, {E_EQUIP, 40040, equipRefined}, {E_EQUIP, 40041, equipStar},
    {E_EQUIP, 40056, equipGems},

    {E_HERO, 40042, heroTrained}, {E_HERO, 40043, heroStar}, {E_HERO, 40054, heroAwake},
    {E_HERO, 40057, heroQuality}, {E_HERO, 40058, heroQuality}, {E_HERO, 40059, heroQuality},

    {E_OFFICE, 40072, office}, {E_OFFICE, 40073, office}, {E_OFFICE, 40074, office}, {E_OFFICE, 40075, office},
    {E_OFFICE, 40076, office}, {E_OFFICE, 40077, office}, {E_OFFICE, 40078, office}, {E_OFFICE, 40079, office},
    {E_OFFICE, 40080, office}, {E_OFFICE, 40081, office}, {E_OFFICE, 40082, office}, {E_OFFICE, 40083, office},
    {E_OFFICE, 40084, office}, {E_OFFICE, 40085, office}, {E_OFFICE, 40086, office},
};
// clang-format on

}  // namespace

std::span<const GrowthOffer> growthOffers(E_GROWTH_TYPE kind) {
    const auto offers = std::ranges::equal_range(kOffers, kind, {}, &GrowthOffer::kind);
    return {offers.begin(), offers.end()};
}
