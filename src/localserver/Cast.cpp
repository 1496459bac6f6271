/*
 * Builds whole games for the other players out of the rows of config/localserver/cast.json and
 * picks among them by id, level or strength. Each of the two lists, the own server's and the
 * others', is built at its first use and then kept, so pointers into them stay good while the
 * program runs. What a player owns is worked out from their level, VIP level and number. What they
 * do over time is stored nowhere: momentsOf and timesDone both compute it from the count of turns
 * in timesUntil.
 */
#include "localserver/Cast.h"

#include <cmath>

#include "base/data/loadJson.h"
#include "localserver/ServerTime.h"
#include "localserver/Servers.h"
#include "localserver/bag/Equipment.h"
#include "localserver/combat/Enemies.h"
#include "localserver/god/Gods.h"
#include "localserver/hero/Heroes.h"
#include "localserver/hero/Recount.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/bag/EquipStrength.h"
#include "protocol/hero/GrowthRules.h"
#include "tables/formation/FormationSlots.h"
#include "tables/god/qyGodBaseTable.h"
#include "tables/tech/qyTechTable.h"

namespace {

constexpr int kLevelsAStar = 20, kLevelsAHeroStar = 12, kLevelsASkill = 12, kLevelsARefining = 3;

void giveGod(GameData& game) {
    const auto& gods = g_GodBaseTable.records();
    game.GodInfo.Level = std::max(game.BaseInfo.Level / 2, 1);
    // Level 45 gives 1 + 45 / 20 = 3 stars; below level 20 it is 1.
    game.GodInfo.Star = 1 + game.BaseInfo.Level / kLevelsAStar;
    // The number modulo the size of the table picks the god, so a player keeps theirs as long as
    // the table keeps its records and their order.
    placeGod(game.GodInfo,
             gods[static_cast<std::size_t>(ownNumber(game.BaseInfo.PlayerId)) % gods.size()].id);
    recountGods(game.GodInfo);
    for (GodInfo::Skill& skill : game.GodInfo.SkillList)
        if (skill.Level > 0) skill.Level = std::max(game.BaseInfo.Level / kLevelsASkill, 1);
}

/// As high as a player of the level has studied them.
void study(Role& role) {
    for (const qyTechRecord& tech : g_TechTable.records()) {
        const bool isForFights = tech.type == ETechType::Team || tech.type == ETechType::Formation;
        if (isForFights && tech.unlockLvl <= role.level())
            role.game.TechList.push_back({tech.id, role.level()});
    }
}

/// As a player of the level has raised their fighters. Who has paid is a little ahead.
HeroEntry raised(Role& role, int id) {
    const int level = role.level(), ahead = role.game.BaseInfo.VipLevel;
    // With a qualityAt of 11 and a VIP level of 10 this is 10 * 90 / 100 = 9. The multiplication
    // comes first, so that whole numbers lose nothing before the division.
    HeroEntry hero =
        grownHero(id, level, (qualityAt(id, level) - 1) * (80 + ahead) / 100, level / kLevelsAHeroStar);
    for (HeroEntry::Skill& skill : hero.SkillList) {
        if (skill.Level > 0) skill.Level = std::max(level / 2, 1);
    }
    // One piece after the other comes with the levels, and better ones.
    constexpr int kLevelsAPiece = 10;
    // Level 35 gives 1 + 3 = 4 pieces. The cap matters because first() must not be asked for more
    // slots than there are.
    const std::size_t pieces = std::min<std::size_t>(1 + level / kLevelsAPiece, kEquipSlots.size());
    // Grows evenly up to 1: level 50 with VIP level 10 gives 0.5, and from a sum of 120 on it
    // stays at 1.
    const double choice = std::min((level + ahead) / 120.0, 1.0);
    for (const EEquipType slot : std::span(kEquipSlots).first(pieces)) dress(role, hero, slot, choice, level);
    for (HeroEntry::Worn& worn : hero.EquipList) {
        if (worn.Equip.Quality < kLowestForRefining) continue;
        // Level 50 gives 50 / 3 = 16. It is set before recount, which is to work with the new
        // level.
        worn.Equip.CLevel = level / kLevelsARefining;
        recount(worn.Equip);
    }
    return hero;
}

GameData otherPlayer(const Value& row) {
    Role role;
    GameData& game = role.game;
    game.BaseInfo = readAs<BaseInfo>(row);
    const auto heroes = readAs<std::vector<int>>(row["Heroes"]);
    // The heroes come first: recounting, the line-up and ownedHero below all need them in the
    // list.
    for (const int id : heroes) game.HeroList.put(raised(role, id));
    giveGod(game);
    study(role);
    recountHeroes(role);
    lineUp(
        game,
        FormationSlots[static_cast<std::size_t>(ownNumber(game.BaseInfo.PlayerId)) % FormationSlots.size()],
        heroes);
    // They train for the attack: so a battle between equals is decided before its rounds are over.
    constexpr double kAttack = 1.5, kLife = 0.52;
    for (const int id : heroes) sharpen(ownedHero(role, id)->HeroAttr, kAttack, kLife);
    if (!heroes.empty()) game.BaseInfo.HeadId = game.BaseInfo.AvatarId = heroes.front();
    // The game is a member of the local role, so without the move it would be copied.
    return std::move(role.game);
}

std::vector<GameData> readCast(bool isOfOwnServer) {
    const Value rows = loadJson("config/localserver/cast.json").value_or(Value());
    std::vector<GameData> players;
    for (const Value& row : rows.items()) {
        GameData player;
        player.BaseInfo.PlayerId = row["PlayerId"];
        // The id alone is enough to tell the server, so rows of the other side are dropped before
        // a whole game is built for them.
        if ((serverOf(player) == kOwnServer) == isOfOwnServer) players.push_back(otherPlayer(row));
    }
    // Equal fight values keep the order of the file.
    std::ranges::stable_sort(players, std::greater(), [](const GameData& game) { return game.Formation.FV; });
    return players;
}

// The result points into among, which must outlive it. Ties keep the order of among, and a list
// shorter than count is returned whole.
std::vector<const GameData*> nearest(const std::vector<GameData>& among, std::size_t count,
                                     const auto& distance) {
    std::vector<const GameData*> near;
    for (const GameData& other : among) near.push_back(&other);
    std::ranges::stable_sort(near, {}, distance);
    near.resize(std::min(count, near.size()));
    return near;
}

// Four times a day gives 21600 seconds. The number of times must be above 0.
constexpr double secondsBetween(double timesADay) { return kSecondsADay / timesADay; }

/// The part of the time between two moments that passes before a player's first: it spreads any number of
/// players over the day.
double delayOf(const GameData& other) {
    constexpr double kApart = 1.414214;  // neighbouring ids, and the members of one legion
    // Keeps the fraction only: number 3 gives 4.242642 and so a delay of 0.242642 turns.
    return std::fmod(static_cast<double>(ownNumber(other.BaseInfo.PlayerId)) * kApart, 1);
}

/// How often it has been done since 1970.
std::int64_t timesUntil(const GameData& other, double timesADay, std::int64_t time) {
    // For number 3, twice a day and time 100000: 100000 / 43200 - 0.242642 is about 2.07, so 2
    // turns are over. The floor decides; llround only makes a whole number of it.
    return std::llround(std::floor(static_cast<double>(time) / secondsBetween(timesADay) - delayOf(other)));
}

}  // namespace

const std::vector<GameData>& cast() {
    static const std::vector<GameData> players = readCast(true);
    return players;
}

const std::vector<GameData>& castAbroad() {
    static const std::vector<GameData> players = readCast(false);
    return players;
}

const GameData* findInCast(const ToldId& playerId) {
    for (const auto* players : {&cast(), &castAbroad()}) {
        const auto found = std::ranges::find(*players, playerId,
                                             [](const GameData& other) { return other.BaseInfo.PlayerId; });
        if (found != players->end()) return &*found;
    }
    return nullptr;
}

std::vector<const GameData*> castNear(int level, std::size_t count) {
    return nearest(cast(), count,
                   [&](const GameData* other) { return std::abs(other->BaseInfo.Level - level); });
}

std::vector<const GameData*> castLike(double fightValue, std::size_t count,
                                      const std::vector<GameData>& among) {
    // Both sides are held at 1 or more, so that neither the division nor the logarithm meets a
    // zero. The logarithm measures ratios: for a strength of 1000, 500 and 2000 are equally far.
    const double strength = std::max(fightValue, 1.0);
    return nearest(among, count, [&](const GameData* other) {
        return std::abs(std::log(std::max(other->Formation.FV, 1.0) / strength));
    });
}

std::vector<const GameData*> castLike(const GameData& player, std::size_t count) {
    return castLike(player.Formation.FV, count);
}

int levelLike(const GameData& player) { return levelLike(player.Formation.FV); }

int levelLike(double fightValue) {
    constexpr std::size_t kCompared = 4;
    int levels = 0;
    for (const GameData* other : castLike(fightValue, kCompared)) levels += other->BaseInfo.Level;
    // Always divides by four, so the own server's cast must have at least four players. Levels 40,
    // 42, 45 and 50 give 177 / 4 = 44.
    return levels / static_cast<int>(kCompared);
}

std::vector<std::int64_t> momentsOf(const GameData& other, double timesADay, std::int64_t from,
                                    std::int64_t to) {
    std::vector<std::int64_t> moments;
    const std::int64_t last = timesUntil(other, timesADay, to);
    // Starts one turn after those already over at from, which keeps from itself out and to in. For
    // number 3, twice a day, from 100000 to 150000, only turn 3 is left, at second 140083.
    for (std::int64_t time = timesUntil(other, timesADay, from) + 1; time <= last; ++time) {
        const double turns = static_cast<double>(time) + delayOf(other);
        // Rounded up, since a whole second before the turn is complete wouldn't be counted by
        // timesUntil yet.
        moments.push_back(std::llround(std::ceil(turns * secondsBetween(timesADay))));
    }
    return moments;
}

int timesDone(const GameData& other, double timesADay, std::int64_t from, std::int64_t to) {
    // Can be negative when to lies before from, where momentsOf gives an empty list.
    return static_cast<int>(timesUntil(other, timesADay, to) - timesUntil(other, timesADay, from));
}

BattleInfo::Player playerCard(const GameData& game) {
    auto card = readAs<BattleInfo::Player>(toValue(game.BaseInfo));
    card.FV = game.Formation.FV;
    return card;
}
