#include "gamecore/player/role/HeadBorders.h"

#include "base/util/Durations.h"
#include "gamecore/GameData.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/tower/qyPataHandler.h"

namespace {

int vipLevel() { return g_Self->getVipLevel(); }
int level() { return g_Self->getLevel(); }
int firstPackState() { return g_GameData["VipInfo"]["NovicePack"][0]["State"].integer(); }
int heroes() { return g_Self->kHeroHandler->getHeroCount(); }
int fullStarHeroes() { return g_Self->kHeroHandler->hasHeroCountFullStar(); }
template <ECountryType Country>
int heroesOf() {
    return g_Self->kHeroHandler->getHasCountryNum(Country);
}
template <int Chapter>
int nightmareWon() {
    return g_Self->kWarPathHandler->isBossLevelPass(ELevelType::Nightmare, Chapter);
}
int friends() { return static_cast<int>(g_Self->kFriendHandler->frienddata["FriendsList"].size()); }
int towerLayer() { return g_Self->kPataHandler->getBestLayer(); }

int borderTokens() {
    constexpr int kToken = 2063801;
    return g_Self->kBagItemHandler->getItemCountByTemplateId(kToken);
}

int daysPlayed() {
    const Value& created = g_GameData["CreateTime"];
    return created.isNothing() ? 0 : Value((serverNow() - created.number()) / kDay).integer();
}

struct Condition {
    int borderId;
    int (*reached)();
    int atLeast;
};
using enum ECountryType;
// clang-format off
const Condition kConditions[] = {
    {1, vipLevel, 15}, {2, vipLevel, 13}, {3, vipLevel, 10},
    {4, firstPackState, 1},
    {5, heroesOf<Wei>, 15}, {6, heroesOf<Shu>, 15}, {7, heroesOf<Wu>, 15}, {8, heroesOf<Qun>, 15},
    {9, fullStarHeroes, 10}, {10, fullStarHeroes, 20}, {20, fullStarHeroes, 5}, {21, fullStarHeroes, 15},
    {11, level, 20}, {12, level, 40}, {13, level, 60}, {14, level, 80}, {15, level, 100},
    {16, nightmareWon<10>, 1}, {17, nightmareWon<20>, 1}, {18, nightmareWon<30>, 1}, {19, nightmareWon<36>, 1},
    {22, heroes, 20}, {23, heroes, 40}, {24, heroes, 60}, {26, heroes, 80},
    {25, daysPlayed, 100},
    {27, friends, 40},
    {28, towerLayer, 100},
    {29, borderTokens, 1},
};
// clang-format on

}  // namespace

bool getHeadBorderCanActive(int borderId) {
    const auto condition = std::ranges::find(kConditions, borderId, &Condition::borderId);
    return condition == std::end(kConditions) || condition->reached() >= condition->atLeast;
}
